export interface Breadcrumb {
  category: string;
  level: 'debug' | 'info' | 'warning' | 'error';
  message: string;
  data?: Record<string, unknown>;
}

export interface Logger {
  debug(message: string, ...values: unknown[]): void;
  info(message: string, data?: unknown): void;
  warn(message: string, data?: unknown): void;
  error(message: string, error?: unknown, options?: { handled: boolean }): void;
  addBreadcrumb(breadcrumb: Breadcrumb): void;
  setUser(profile: { userId?: string | null } | null | undefined, trackingUserId: string | undefined): void;
  setContext(name: string, context: Record<string, unknown>): void;
  setReportingDisabled(disabled: boolean): void;
}
