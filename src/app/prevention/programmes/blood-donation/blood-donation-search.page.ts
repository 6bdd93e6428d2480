import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { injectTexts } from '@vylo/core/texts/texts';
import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { donationSearchClicked } from '../../public/blood-donation.actions';

/** Asks where the user would like to give blood. */
@Component({
  selector: 'vylo-blood-donation-search',
  imports: [
    ButtonComponent,
    CardComponent,
    InputComponent,
    IonContent,
    PageToolbarComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/blood-donation/start"
      [title]="texts().services.BLOOD_DONATION.title"
      [ionContent]="content"
    />
    <ion-content #content>
      <div class="flex-layout">
        <p>{{ texts().bloodDonation.search.lead }}</p>
        <vylo-card>
          <vylo-input
            enterkeyhint="search"
            [label]="texts().common.form.label.cityOrZip"
            [formControl]="cityOrZipCode"
            (keydown.enter)="search()"
          />
        </vylo-card>
        <vylo-button
          [buttonText]="texts().common.actions.search"
          [disabled]="cityOrZipCode.invalid"
          (buttonClick)="search()"
        />
      </div>
    </ion-content>
  `,
})
export class BloodDonationSearchPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly cityOrZipCode = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, FormValidators.whitespace],
  });

  ionViewWillEnter(): void {
    this.cityOrZipCode.reset();
  }

  protected search(): void {
    if (this.cityOrZipCode.invalid) return;
    const { value: cityOrZipCode } = this.cityOrZipCode;
    trackUiEvent({
      element: null,
      schema: {
        trigger: 'select',
        label: 'blood_donation',
        component: 'search',
        component_event: 'search_initiate',
        options: { search_text: cityOrZipCode },
      },
    });
    this.store.dispatch(donationSearchClicked({ cityOrZipCode }));
  }
}
