import { openExternalAppOrStore } from '@vylo/core/store/core.actions';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import type { Translations } from '@vylo/core/texts/translations';
import type {
  DocumentItem,
  DossierInfoButton,
  DossierInfoData,
  DossierItem,
  DossierItemOf,
} from '@vylo/dossier/public/dossier-item';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import { toDossierCard } from '@vylo/dossier/widgets/dossier-card';
import { getHomeDeliveryPharmacyName } from '@vylo/pharmacy/public/home-delivery-pharmacy';
import { PrescriptionStatus, patientOf } from '@vylo/pharmacy/public/prescription';
import { getPatientLabel, getTimeFrameDetailsText } from './assessment-details';

interface Context {
  texts: Translations;
  userName: string;
}
interface DossierItemInfo {
  infoData: DossierInfoData;
  button?: DossierInfoButton;
}
type Details = Omit<DossierInfoData, 'icon' | 'name' | 'labels'> & { button?: DossierInfoButton };

/** What the sheet about an entry says. Appointments and messages have none: their own page says it all. */
export function getDossierItemInfo(item: DossierItem, context: Context): DossierItemInfo | undefined {
  const describe = details[item.type] as ((item: DossierItem, context: Context) => Details) | undefined;
  if (!describe) return undefined;
  const { button, ...rest } = describe(item, context);
  const { icon, title } = toDossierCard(item, context.texts);
  return { infoData: { icon, name: title, labels: item.labels, ...rest }, button };
}

type DetailsOfKinds = {
  readonly [Type in DossierItem['type']]?: (item: DossierItemOf<Type>, context: Context) => Details;
};

const documentDetails = (item: DocumentItem, { texts }: Context): Details => ({
  from: item.doctor,
  for: item.subjectName,
  date: item.issued,
  button: editButton(item, texts),
});

const details: DetailsOfKinds = {
  ASSESSMENT: (item, { texts, userName }) => ({
    from: texts.services.SYMPTOM_CHECKER.title,
    for: getPatientLabel(item, userName, texts),
    date: item.createDate,
    details: getTimeFrameDetailsText(item, texts),
    button:
      item.extensions?.timeFrameStatus === 'booked'
        ? {
            name: texts.tessanTimeFrame.common.openMyTessanApp,
            action: openExternalAppOrStore.openMyTessan(),
          }
        : undefined,
  }),
  PREVENTION_ASSESSMENT: (item, { texts, userName }) => ({
    from: texts.prevention.result[item.recommendation ?? 'unspecific'].title,
    for: getPatientLabel(item, userName, texts),
    date: item.createDate,
  }),
  UPLOADED_MEDICAL_DOCUMENT: documentDetails,
  // Practices send them to the user.
  RECEIVED_MEDICAL_DOCUMENT: (item, context) => ({
    ...documentDetails(item, context),
    for: item.subjectName || context.userName,
  }),
  STRUCTURED_DOCUMENT: (item, context) => ({ ...documentDetails(item, context), button: undefined }),
  PRESCRIPTION: (item, { texts }) => ({
    from: texts.services.TELEMEDICINE.title,
    for: patientOf(item),
    date: item.dateTime,
    details: getPrescriptionDetails(item, texts),
  }),
  EDUCATION: ({ dateTime }, { userName }) => ({ from: 'Vylo', for: userName, date: dateTime }),
};

const editButton = (dossierItem: DocumentItem, texts: Translations): DossierInfoButton => ({
  name: texts.common.actions.edit,
  action: MedicalDocumentActions.openEditDocumentModal({ dossierItem }),
});

/** Markup: what became of the prescription. */
function getPrescriptionDetails(
  { status, pharmacy }: Pick<DossierItemOf<'PRESCRIPTION'>, 'status' | 'pharmacy'>,
  { wallet }: Translations,
): string {
  const texts = wallet.prescription;
  if (status === PrescriptionStatus.PROCESSING) return texts.processingHint;
  if (status === PrescriptionStatus.EXPIRED) return texts.expiredDescription;
  if (status !== PrescriptionStatus.REDEEMED || !pharmacy) return '';
  const sender = getHomeDeliveryPharmacyName(pharmacy.id);
  return sender
    ? fillPlaceholders(texts.redeemedDescriptionDeliveryInfo, {
        pharmacyLink: texts.pharmacy.delivery.faqLink[sender],
        pharmacyName: sender,
      })
    : fillPlaceholders(texts.redeemedDescriptionPickUpInfo, {
        pharmacyLink: `/my-pharmacies/list/${encodeURIComponent(pharmacy.id)}`,
        pharmacyName: escapeHtml(pharmacy.name),
      });
}
