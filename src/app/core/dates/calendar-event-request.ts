/** An appointment that the user wants in the phone's own calendar. */
export interface CalendarEventRequest {
  title: string;
  startDate: Date;
  endDate: Date;
  /** Begins the name of the file. */
  filePrefix: 'telemedicine' | 'pharmacy-appointment';
}
