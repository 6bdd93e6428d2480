import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { LockScreenEffects } from './lock-screen.effects';

@NgModule({ imports: [EffectsModule.forFeature([LockScreenEffects])] })
export class LockScreenModule {}
