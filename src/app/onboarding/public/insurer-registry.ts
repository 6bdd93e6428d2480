export interface InsurerOption {
  id: string;
  name: string;
  priority: boolean;
}

export const insurerOptions: readonly InsurerOption[] = [];
