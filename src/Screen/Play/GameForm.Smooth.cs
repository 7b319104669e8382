namespace Town;

// While the player moves the view, it is shown between the steps of the town, too.
public sealed partial class GameForm
{
    /// <summary>The part of the next step's glide that has been shown already.</summary>
    Vector3 glidedAhead_;

    /// <summary>The player drags the view, or it still glides.</summary>
    internal bool IsViewMoving => loaded_ && !IsLoading && state_ != STATE_CAPTURE_EXE
        && (touchCameraPoint_.Count > 0 && touchDragCamera_ || touchCameraSpeed_ is not { x: 0, z: 0 });

    /// <summary>Shows the town as it stands, with the view further on its way.</summary>
    /// <param name="share">The part of a step that has passed since it was shown last.</param>
    internal void ShowBetweenSteps(float share)
    {
        if (touchCameraSpeed_ is not { x: 0, z: 0 })
        {
            var way = new Vector3(touchCameraSpeed_.x * share, 0, touchCameraSpeed_.z * share);
            touchCameraDecimal_ -= Vector3.zero - way;
            glidedAhead_ -= Vector3.zero - way;
            MoveWholePixels();
        }
        World.world.LateUpdate();
    }
}
