import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { RoutingStateService } from '@vylo/core/navigation/routing-state.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CobrandingLogoComponent } from '@vylo/home/widgets/cobranding-logo.component';
import { SwiperComponent } from '@vylo/ui/carousel/swiper.component';
import { SwiperSlideDirective } from '@vylo/ui/directives/swiper-slide.directive';
import { StepBarComponent } from '@vylo/ui/page/step-bar.component';
import { AppTourPictureComponent } from './app-tour-picture.component';

/** Shows in a few pictures what the app is good for. */
@Component({
  selector: 'vylo-app-tour',
  imports: [
    AppTourPictureComponent,
    ButtonComponent,
    CobrandingLogoComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    StepBarComponent,
    SwiperComponent,
    SwiperSlideDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './app-tour.page.html',
  styleUrl: './app-tour.page.scss',
})
export class AppTourPage {
  private readonly navigation = inject(NavController);
  private readonly routes = inject(RoutingStateService);

  protected readonly texts = injectTexts();
  protected readonly slides = computed(() => {
    const { step01, step02, step03, step04, step05 } = this.texts().appTour;
    return [step01, step02, step03, step04, step05];
  });
  /** From 1. */
  protected readonly currentStep = signal(1);
  protected readonly isLast = computed(() => this.currentStep() === this.slides().length);

  /** Back to the page that showed before the tour. */
  protected leave(): void {
    void this.navigation.navigateBack(this.routes.getHistory().at(-2) ?? '/page/home');
  }
}
