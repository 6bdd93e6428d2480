import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import type { HealthProvider } from '@vylo/doctors/public/health-provider';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import type { StatusLabel } from '@vylo/ui/buttons/status-label.component';
import { BookmarkComponent } from '@vylo/ui/cards/bookmark.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import type { ContextMenuItem } from '@vylo/ui/cards/context-menu.component';
import { ContextMenuService } from '@vylo/ui/cards/context-menu.service';
import type { Patient } from '@vylo/booking/public/appointment-mappers';
import type { CommonAppointment } from '@vylo/booking/public/common-appointment';
import { AppointmentCardLargeComponent } from '@vylo/booking/widgets/appointment-card-large.component';
import { AppointmentUserProfileCardComponent } from '@vylo/booking/widgets/appointment-user-profile-card.component';
import { ItemCardSmallComponent } from '@vylo/booking/widgets/item-card-small.component';
import { DoctorDetailCardComponent } from '@vylo/doctors/widgets/doctor-detail-card.component';
import { DoctorItemCardComponent } from '@vylo/doctors/widgets/doctor-item-card.component';
import { DoctorListItemCardComponent } from '@vylo/doctors/widgets/doctor-list-item-card.component';
import type { Pharmacy } from '@vylo/pharmacy/public/pharmacy';
import { PharmacyDetailCardComponent } from '@vylo/pharmacy/widgets/pharmacy-detail-card.component';
import { PharmacyListItemCardComponent } from '@vylo/pharmacy/widgets/pharmacy-list-item-card.component';
import { PharmacyOpeningHoursComponent } from '@vylo/pharmacy/widgets/pharmacy-opening-hours.component';
import { EducationComponent } from '@vylo/ui/cards/education.component';
import { FeedbackComponent } from '@vylo/ui/cards/feedback.component';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { ThumbnailComponent } from '@vylo/ui/cards/thumbnail.component';

@Component({
  selector: 'vylo-debug-cards',
  imports: [
    AppointmentCardLargeComponent,
    AppointmentUserProfileCardComponent,
    BookmarkComponent,
    ButtonComponent,
    CardComponent,
    DoctorDetailCardComponent,
    DoctorItemCardComponent,
    DoctorListItemCardComponent,
    PharmacyDetailCardComponent,
    PharmacyListItemCardComponent,
    PharmacyOpeningHoursComponent,
    EducationComponent,
    FeedbackComponent,
    ItemCardSmallComponent,
    LinkCardComponent,
    ThumbnailComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-cards.component.html',
  styleUrl: './debug-section.scss',
  host: { class: 'stack' },
})
export class DebugCardsComponent {
  private readonly menus = inject(ContextMenuService);

  protected readonly texts = injectTexts();
  protected readonly isFavorite = signal(false);
  protected readonly taps = signal(0);
  protected readonly doctor: HealthProvider = {
    id: '1',
    type: 'ZR_PRACTITIONER',
    practitioner: { name: 'Dr. med. Anna Muster', specialtyCodes: [] },
    organization: {
      id: '2',
      name: 'Praxis am See',
      phone: '0441234567',
      address: { street: 'Seestrasse 1', postalCode: '8002', city: 'Zürich' },
    },
  };
  protected readonly practice: HealthProvider = {
    ...this.doctor,
    id: '2',
    type: 'ZR_ORGANIZATION',
    favorite: true,
    practitioner: undefined,
    organization: {
      ...this.doctor.organization,
      appointmentsBookable: true,
      documentSharingEnabled: true,
      medicalMessageEnabled: true,
    },
    extensions: {
      doctorConnect: { connection: { status: 'CONNECTED', connectionType: 'ORGANIZATION' } },
      receivingDocuments: { receivingDocumentsEnabled: true },
    },
  };
  protected readonly pharmacy = {
    id: '4',
    name: 'Apotheke am See',
    address: { street: 'Seestrasse 3', postalCode: '8002', city: 'Zürich' },
    telephone: '0441234568',
    email: 'see@example.ch',
    favorite: true,
    hoursOfOperation: [
      { daysOfWeek: ['MONDAY', 'FRIDAY'], openingTime: '08:00:00', closingTime: '12:00:00' },
      { daysOfWeek: ['MONDAY'], openingTime: '13:30:00', closingTime: '18:30:00' },
    ],
    services: ['PRIMARY_CARE', 'VACCINATION_FLU', 'SKIN_CHECK'],
    onlineBookable: true,
  } satisfies Pharmacy;
  protected readonly appointment: CommonAppointment = {
    id: '3',
    type: 'DOCTOR',
    startDatetime: '2026-12-18T09:30:00Z',
    endDatetime: '2026-12-18T09:45:00Z',
    address: { name: 'Dr. med. Anna Muster', street: 'Seestrasse 1', zipCode: '8002', city: 'Zürich' },
    phone: '0441234567',
    payload: { treatment: 'Kontrolle', bookingStatus: 'PENDING', doctorId: '1' },
  };
  protected readonly patient: Patient = {
    firstName: 'Luca',
    lastName: 'Muster',
    birthdate: '1988-04-12',
    gender: 'm',
    email: 'luca.muster@example.ch',
  };
  protected readonly labels: StatusLabel[] = [{ text: 'Neu', color: '-cobranding' }, { text: 'PDF' }];

  protected countTap(): void {
    this.taps.update((taps) => taps + 1);
  }

  protected async openMenu(event: Event): Promise<void> {
    const { edit, delete: remove } = this.texts().common.actions;
    const menuItems: ContextMenuItem[] = [
      { actionId: 'edit', icon: 'vylo-essential-edit', name: edit },
      { actionId: 'delete', icon: 'vylo-essential-delete', name: remove, danger: true },
    ];
    await this.menus.choose(event, menuItems);
  }
}
