/** What has arrived in the dossier and was not opened yet. */
export const selectUnreadItems = (): readonly { id: string }[] => [];
