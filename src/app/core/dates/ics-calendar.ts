/** A calendar file with one event, for the calendar of the phone. */
export function buildIcsCalendar(title: string, start: Date, end: Date): string {
  const now = icsTime(new Date());
  return [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//VYLO:Kuravo//Ics-file',
    'BEGIN:VEVENT',
    `CREATED:${now}`,
    `DTSTAMP:${now}`,
    `SUMMARY:${title.replace(/\s*[\r\n]+\s*/g, ' ')}`,
    'CLASS:PUBLIC',
    `DTSTART:${icsTime(start)}`,
    `DTEND:${icsTime(end)}`,
    `UID:${start.getTime()}@vylo.example`,
    'END:VEVENT',
    'END:VCALENDAR',
  ].join('\n');
}

/** 20240131T083000Z. A date that was read in a time zone would write itself with that zone. */
const icsTime = (date: Date): string => new Date(date.getTime()).toISOString().replace(/\.\d+|[-:]/g, '');
