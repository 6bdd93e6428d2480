import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { PushNotificationEffects } from './push-notification.effects';

@NgModule({ imports: [EffectsModule.forFeature([PushNotificationEffects])] })
export class PushModule {}
