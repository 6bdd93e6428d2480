import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { DomSanitizer } from '@angular/platform-browser';
import type { ViewDidLeave, ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { ToastDuration } from '@vylo/core/modals/toast-duration';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { environment } from '@vylo/core/settings/environment';
import { notifyError } from '@vylo/core/store/core.actions';
import { withSubject } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { injectPageDoctor } from '@vylo/doctors/public/page-doctor';
import { getDoctorName } from '@vylo/doctors/public/provider-labels';
import type { LeaveCheck } from '@vylo/identity/public/unsaved-changes.guard';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { type Observable, Subject, combineLatest, fromEvent, timer } from 'rxjs';
import { filter, map, switchMap, take } from 'rxjs/operators';
import { MedicosearchAppointmentActions } from '../public/medicosearch-appointment.actions';
import {
  type BookingWidgetError,
  type BookingWidgetMessage,
  type BookingWidgetResult,
  type MedicosearchWidgetParams,
  createWidgetParams,
  getBookingErrorText,
  toMedicosearchBookings,
} from './booking-widget';

/** Milliseconds until the user may try again: for the page in the frame, and then for the widget on it. */
const PATIENCE = { page: 20_000, widget: 3000 };

/** The partner's widget, in which the user books. */
@Component({
  selector: 'vylo-doctor-appointment',
  imports: [
    BlockBackDirective,
    IonContent,
    LoadingContainerErrorComponent,
    PageToolbarComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './doctor-appointment.page.html',
  styles: `
    .widget {
      position: absolute;
      inset: 0;
      width: 100%;
      height: 100%;
      border: 0;
    }
  `,
})
export class DoctorAppointmentPage implements LeaveCheck, ViewWillEnter, ViewDidLeave {
  private readonly store = inject(Store);
  private readonly questions = inject(ModalHelperService);
  private readonly isShown = injectIsShown();
  private readonly page = injectPageDoctor();
  private readonly frame = viewChild.required<ElementRef<HTMLIFrameElement>>('frame');
  private readonly iFrameOrigin = new URL(environment.medicoSearch.iFrameUrl).origin;
  private readonly frameLoaded = new Subject<void>();
  private readonly waitStarted = new Subject<number>();
  private bookingDone = false;

  protected readonly texts = injectTexts();
  protected readonly iFrameUrl = inject(DomSanitizer).bypassSecurityTrustResourceUrl(
    environment.medicoSearch.iFrameUrl,
  );
  protected readonly request = this.page.request;
  protected readonly widget = signal<'coming' | 'missing' | 'open'>('coming');

  constructor() {
    const params$ = combineLatest([this.store.select(selectProfile), toObservable(this.page.doctor)]).pipe(
      map(([profile, doctor]) =>
        profile?.userId && doctor ? createWidgetParams(profile, doctor) : undefined,
      ),
      filter((params) => params !== undefined),
    );
    this.frameLoaded
      .pipe(
        // Who loads the frame anew no longer waits for the old one: it would hold two widgets.
        switchMap(() => params$.pipe(take(1))),
        takeUntilDestroyed(),
      )
      .subscribe((params) => {
        this.openWidget(params);
        this.waitStarted.next(PATIENCE.widget);
      });
    this.waitStarted
      .pipe(
        switchMap((time) => timer(time)),
        filter(() => this.widget() === 'coming'),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.widget.set('missing'));
    this.waitStarted.next(PATIENCE.page);
    fromEvent<MessageEvent<BookingWidgetMessage | undefined>>(window, 'message')
      .pipe(takeUntilDestroyed())
      .subscribe((event) => this.onMessageEvent(event));
  }

  ionViewWillEnter(): void {
    this.store.dispatch(DoctorPageActions.appointmentWidgetPageEntered({ doctorId: this.page.doctorId }));
  }

  ionViewDidLeave(): void {
    if (!this.bookingDone) {
      this.store.dispatch(MedicosearchAppointmentActions.bookingMedicoAppointmentAborted());
    }
  }

  vyloCanLeave(): boolean | Observable<boolean> {
    return this.bookingDone || this.questions.openConfirmQuitProcess();
  }

  protected onWidgetLoaded(): void {
    // The empty page that each frame begins with is not the partner's.
    if (this.frame().nativeElement.contentDocument?.URL === 'about:blank') return;
    this.frameLoaded.next();
  }

  protected retry(): void {
    this.store.dispatch(DoctorPageActions.loadDoctorRetried({ doctorId: this.page.doctorId }));
    this.widget.set('coming');
    this.waitStarted.next(PATIENCE.page);
    this.frame().nativeElement.src = environment.medicoSearch.iFrameUrl;
  }

  private openWidget(params: MedicosearchWidgetParams): void {
    const message: BookingWidgetMessage = { cmd: 'openWidget', params };
    this.frame().nativeElement.contentWindow?.postMessage(message, this.iFrameOrigin);
  }

  /** Another booking may still live below this page: only this page's own frame is heard. */
  private onMessageEvent({ data, origin, source }: MessageEvent<BookingWidgetMessage | undefined>): void {
    if (origin !== this.iFrameOrigin || source !== this.frame().nativeElement.contentWindow) return;
    if (data?.cmd === 'onWidgetOpened') this.widget.set('open');
    if (data?.cmd === 'onBookingError') this.onBookingError(data.params);
    if (data?.cmd === 'onBookingDone') this.onBookingDone(data.params);
  }

  /** The user tries again in the widget. Who has left it may look at another appointment, which is not meant. */
  private onBookingError(error: BookingWidgetError): void {
    const isShown = this.isShown('/doctor/appointment/booking', this.page.doctorId);
    const doctor = isShown ? undefined : this.page.doctor();
    const message = withSubject(doctor && getDoctorName(doctor), getBookingErrorText(error, this.texts()));
    this.store.dispatch(notifyError({ message, duration: ToastDuration.LONG }));
  }

  private onBookingDone(result: BookingWidgetResult): void {
    const doctor = this.page.doctor();
    if (!doctor) return;
    this.bookingDone = true;
    const appointments = toMedicosearchBookings(result, doctor);
    this.store.dispatch(MedicosearchAppointmentActions.medicoAppointmentsBooked({ appointments }));
  }
}
