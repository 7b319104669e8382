/*
 * Checks how TimeUtil turns milliseconds into Japanese texts, how TimeElements and Calendar
 * normalise their parts, and how ClockTime keeps time while the device clock jumps. Every test
 * gets its own instance: the constructor puts the static locale and language state in order, and
 * Dispose undoes what a test did to ClockTime.
 */
using Support;
using VeltaLibrary;

namespace Library.Tests;

public sealed class TimeTests : IDisposable
{
    /// <summary>
    /// These lengths are in milliseconds and must be constants, because the InlineData attributes
    /// below use them.
    /// </summary>
    const long Minute = 60_000;
    const long Hour = 60 * Minute;
    const long Day = 24 * Hour;

    readonly TestHost host_ = new();

    public TimeTests()
    {
        JLocale.ResetDefault();
        Language.InitStaticFields();
    }

    public void Dispose()
    {
        // ClockTime is static, so the time set by the clock test would otherwise leak into later
        // tests.
        ClockTime.Reset();
        host_.Dispose();
    }

    /// <summary>
    /// The two largest units are shown and the rest is dropped: an hour, a minute and a second lose
    /// the second. A negative time reads as zero.
    /// </summary>
    [Theory]
    [InlineData(0, "0秒")]
    [InlineData(Day, "1日")]
    [InlineData(Day + Hour, "1日と1時間")]
    [InlineData(Hour + Minute + 1000, "1時間と1分")]
    [InlineData(-5, "0秒")]
    public void A_duration_in_words_has_two_units(long time, string text) => Assert.Equal(text, TimeUtil.GetTimeText(time));

    /// <summary>
    /// The flags force the hour or minute field to appear: 9000 gives "0:09" with the minute
    /// forced, while 5000 without flags stays "05".
    /// </summary>
    [Theory]
    [InlineData(5000, false, false, "05", "00:00:05")]
    [InlineData(65_000, false, false, "1:05", "00:01:05")]
    [InlineData(5000, true, true, "0:00:05", "00:00:05")]
    [InlineData(9000, false, true, "0:09", "00:00:09")]
    [InlineData(90_061_000, false, false, "1d 01:01:01", "1d 01:01:01")]
    public void A_digital_duration_is_as_short_as_it_can_be(long time, bool hour, bool minute, string shortest, string full)
    {
        Assert.Equal(shortest, TimeUtil.GetTimeDigital(time, hour, minute));
        Assert.Equal(full, TimeUtil.GetTimeText(time, true));
    }

    /// <summary>
    /// With two units, 23 h 59 min 30 s counts in hours and minutes; the 30 seconds lift 59 to 60,
    /// which carries to 24 hours, and to one day if days are allowed. Five seconds past an hour do
    /// not lift it, and zero units act like one.
    /// </summary>
    [Theory]
    [InlineData(59 * Minute + 30_000, true, 1, false, "1時間")]
    [InlineData(Day + Hour, true, 2, false, "1日1時間")]
    [InlineData(Day + 23 * Hour + 59 * Minute + 30_000, true, 2, false, "2日")]
    [InlineData(23 * Hour + 59 * Minute + 30_000, true, 2, false, "1日")]
    [InlineData(23 * Hour + 59 * Minute + 30_000, false, 2, false, "24時間")]
    [InlineData(2 * Hour, false, 2, true, "2時間00分")]
    [InlineData(Day + 5000, true, 9, false, "1日5秒")]
    [InlineData(Hour + 5000, true, 0, false, "1時間")]
    [InlineData(0, true, 2, false, "0秒")]
    public void A_duration_is_rounded_up_to_its_last_unit(long time, bool useDay, int units, bool padded, string text) =>
        Assert.Equal(text, TimeUtil.GetTimeTextUnit(time, useDay, units, padded, '0'));

    [Fact]
    public void Elements_carry_over()
    {
        var time = new TimeElements(Hour) { Minute = 75 };
        Assert.Equal((2, 15), (time.Hour, time.Minute));
        time.Set(0, 25, 0, 0, 0);
        Assert.Equal((1, 1), (time.Days, time.Hour));
        // Both parts of a negative time carry the sign: -1500 splits into -1 second and -500
        // milliseconds.
        var negative = new TimeElements(-1500);
        Assert.Equal((-1, -500), (negative.Second, negative.Milisecond));
    }

    [Fact]
    public void Dates_come_back_normalised()
    {
        // February 2023 has 28 days, so the 30th becomes 2 March, a Thursday (4). Setting the
        // weekday to 3 then moves forward six days to the 8th, not back to the 1st.
        var date = new Calendar(2023, 2, 30, 1, 2, 3, 4);
        Assert.Equal((2023, 3, 2, 4), (date.Year, date.Month, date.Day, date.DeyOfWeek));
        date.DeyOfWeek = 3;
        Assert.Equal((3, 8), (date.Month, date.Day));
        Assert.Equal(date, TimeUtil.GetCalendar(date.GetTime()));
    }

    [Fact]
    public void The_clock_follows_the_server_and_no_jump_of_the_device()
    {
        Assert.Equal(host_.Clock.UtcMilliseconds, ClockTime.GetTime());
        var counter = new ClockTime.ClockTimeCounter();
        // Advance takes a counter reading, not a step. The leap of an hour is counted as 1000, the
        // fall to 100 adds nothing, and 300 then adds 200.
        counter.Advance(500);
        Assert.Equal(500, counter.Now);
        counter.Advance(500 + Hour);
        Assert.Equal(1500, counter.Now);
        counter.Advance(100);
        counter.Advance(300);
        Assert.Equal(1700, counter.Now);

        ClockTime.SetTime(5000, 10);
        // Once the server time is set, moving the device clock back a day must not show.
        host_.Clock.UtcMilliseconds -= Day;
        Assert.Equal(5000, ClockTime.GetTime());
    }
}
