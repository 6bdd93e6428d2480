/** In the order in which new labels take them; dark text is readable on each. Six digits, so that two more can make them lighter. */
export const PersonalLabelColor = {
  BLUE: '#208fdf',
  GREEN: '#349d57',
  PINK: '#dc5ba6',
  TEAL: '#279b91',
  PURPLE: '#af70db',
  RED: '#e75a66',
  OLIVE: '#a58609',
  INDIGO: '#7182ef',
  BROWN: '#b37f61',
  /** Of the label that every new dossier has. */
  ORANGE: '#e07b1a',
} as const;

/** What a user marks entries of the dossier with. */
export interface PersonalLabel {
  id: string;
  name: string;
  color: string;
  /** The place in the list, from 0. */
  order?: number;
}

/** White once all are taken. */
export const getNextAvailableColor = (labels: readonly PersonalLabel[]): string =>
  Object.values(PersonalLabelColor).find((color) => !labels.some((label) => label.color === color)) ??
  '#FFFFFF';
