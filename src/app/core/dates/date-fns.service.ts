import { Injectable, signal } from '@angular/core';
import { type FormatOptions, type Locale, format, isValid } from 'date-fns';
import { de } from 'date-fns/locale/de';
import { enGB } from 'date-fns/locale/en-GB';
import { frCH } from 'date-fns/locale/fr-CH';
import { itCH } from 'date-fns/locale/it-CH';
import { logger } from '@vylo/core/logger/logger';
import { Language, normalizeLanguage } from '@vylo/core/texts/language';
import { DateFormat } from './date-format';
import { type DateInput, SWISS_TIME_ZONE, readLocally } from './read-date';
import { formatDate } from './relative-date-utils';

/** Writes dates in the user's language and, where they are instants, in Swiss time. */
@Injectable({ providedIn: 'root' })
export class DateFnsService {
  readonly locale: Readonly<Record<Language, Locale>> = { de, fr: frCH, it: itCH, en: enGB };
  readonly language = signal(normalizeLanguage(document.documentElement.lang));
  private readonly timezone = signal<string>(SWISS_TIME_ZONE);

  updateLanguage(language: Language | undefined): void {
    if (language) this.language.set(language);
    else logger.warn('A language must be given');
  }

  updateTimezone(zone: string | undefined): void {
    if (zone) this.timezone.set(zone);
    else logger.warn('A time zone must be given');
  }

  format(
    date: DateInput,
    pattern: string,
    timeZone = this.timezone(),
    language = this.language(),
    options: FormatOptions = {},
  ): string {
    return formatDate(date, written(pattern, language), {
      ...options,
      timeZone,
      locale: this.locale[language],
    });
  }

  /** Day and time of an appointment, in one line. */
  formatAppointment(start: DateInput, end?: DateInput): string {
    const { DAY_OF_THE_WEEK_SHORT_3CHR, DISPLAY, TIME } = DateFormat;
    const from = this.format(start, `${DAY_OF_THE_WEEK_SHORT_3CHR}, ${DISPLAY}, ${TIME}`);
    return end ? `${from} - ${this.format(end, TIME)}` : from;
  }

  /** For calendar days: no time zone moves them. */
  formatLocalDate(date: DateInput, pattern: string, language = this.language()): string {
    const read = readLocally(date);
    return isValid(read) ? format(read, written(pattern, language), { locale: this.locale[language] }) : '';
  }
}

/** French and Italian set no comma after the day of the week. */
const written = (pattern: string, language: Language): string =>
  language === Language.FR || language === Language.IT ? pattern.replace(/(E+),(?= d)/, '$1') : pattern;
