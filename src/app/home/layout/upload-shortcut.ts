/** The one row of home's quick access that leads into a service, not to its start. */
export const uploadShortcut = {
  layoutKey: 'UPLOAD_MEDICAL_DOCUMENT',
  key: 'Dossier.upload',
  icon: 'vylo-dossier-my-document-s',
  startUrl: '/page/dossier',
  queryParams: { upload: true },
} as const;
