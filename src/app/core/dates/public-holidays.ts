import { addDays, isSameDay } from 'date-fns';

/** Month and day of the holidays that most cantons keep. */
const FIXED = ['1-1', '1-2', '5-1', '8-1', '12-25', '12-26'];
/** Good Friday, Easter Monday, Ascension, Whit Monday. */
const DAYS_FROM_EASTER = [-2, 1, 39, 50];

export function isPublicHoliday(day: Date): boolean {
  const easter = easterSunday(day.getFullYear());
  return (
    FIXED.includes(`${day.getMonth() + 1}-${day.getDate()}`) ||
    DAYS_FROM_EASTER.some((days) => isSameDay(day, addDays(easter, days)))
  );
}

/** The Sunday after the first full moon of spring, as the calendar reckons it from 1900 to 2099. */
function easterSunday(year: number): Date {
  const moonYear = year % 19;
  const moon = (19 * moonYear + 24) % 30;
  const isLate = moon === 29 || (moon === 28 && moonYear > 10);
  const fullMoon = new Date(year, 2, 21 + moon - (isLate ? 1 : 0));
  return addDays(fullMoon, 7 - fullMoon.getDay());
}
