import {
  Directive,
  Injector,
  TemplateRef,
  ViewContainerRef,
  computed,
  effect,
  inject,
  input,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { WaitingService } from '@vylo/core/modals/waiting.service';
import { AccessRequirementsService } from '../public/access-requirements.service';
import type { ServiceName } from '../public/service-feature-registry';
import { LONGEST_WAIT } from '../public/service.guard';
import { ServiceRepoService } from '../public/service-repo.service';
import { UnlockedService } from '../public/unlocked.service';
import type { VyloPlusActionType, VyloPlusStepResult } from '@vylo/onboarding/public/upgrade-flow';
import { selectIsUserKnown } from '@vylo/profile/public/profile.selectors';
import { trackButtonClick } from '@vylo/ui/buttons/track-button-click';
import { EMPTY, type Observable, Subject, fromEvent, merge, of } from 'rxjs';
import { exhaustMap, filter, first, switchMap, takeUntil, timeout } from 'rxjs/operators';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';

interface GuardedService {
  service: ServiceName;
  /** Whether taps are checked; if not, the element only comes and goes with the service. */
  accessCheck?: boolean;
}

/** Had to give way to missing steps. */
interface StoppedTap {
  target: EventTarget | null;
  element: HTMLElement;
  service: ServiceName;
}

/**
 * Shows an element only while its service is there for the user. Who still misses something that the service
 * needs gets the upgrade flow in place of the tap:
 * `<vylo-button *vyloService="'Dossier.upload'; checksCompleted: upload" (buttonClick)="upload()" />`
 */
@Directive({ selector: '[vyloService]' })
export class ServiceDirective {
  private readonly container = inject(ViewContainerRef);
  private readonly requirements = inject(AccessRequirementsService);
  private readonly services = inject(ServiceRepoService);
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly template = inject<TemplateRef<unknown>>(TemplateRef);
  private readonly unlocked = inject(UnlockedService);
  private readonly waiting = inject(WaitingService);
  private readonly stopped = new Subject<StoppedTap>();

  /** Without a service the element always shows, and nothing is checked. */
  readonly vyloService = input.required<ServiceName | GuardedService | '' | null | undefined>();
  /** Lets every tap through. */
  readonly disabled = input(false, { alias: 'vyloServiceDisabled' });
  /** Carries on with what the tap was for, once the user has everything. */
  readonly checksCompleted = input<(() => void) | undefined>(undefined, {
    alias: 'vyloServiceChecksCompleted',
  });

  /** For lists: what this one of several elements for the same service is about. */
  readonly item = input<string>(undefined, { alias: 'vyloServiceItem' });

  private readonly guarded = computed((): GuardedService | undefined => {
    const value = this.vyloService();
    return typeof value === 'string' && value ? { service: value } : value || undefined;
  });
  private readonly isShown = computed(() => {
    const guarded = this.guarded();
    return !guarded || this.services.isActiveSync(guarded.service);
  });

  constructor() {
    effect(() => {
      const guarded = this.guarded();
      const isShown = this.isShown();
      untracked(() => {
        this.container.clear();
        if (isShown) this.render(guarded);
      });
    });
    effect(() => {
      const carryOn = this.checksCompleted();
      const unlocked = this.unlocked.element();
      if (!carryOn || !unlocked || !this.isShown()) return;
      if (unlocked.service !== this.guarded()?.service || unlocked.item !== this.item()) return;
      this.unlocked.element.set(undefined);
      untracked(carryOn);
    });
    this.stopped
      .pipe(
        // One flow at a time: a second tap must not queue the same steps again.
        exhaustMap((tap) => this.waiting.until(this.profileIsThere()).pipe(switchMap(() => this.ask(tap)))),
        filter(({ dismiss }) => !dismiss),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.checksCompleted()?.());
  }

  private render(guarded: GuardedService | undefined): void {
    const nodes: unknown[] = this.container.createEmbeddedView(this.template).rootNodes;
    if (!guarded || guarded.accessCheck === false) return;
    const element = nodes.find((node) => node instanceof HTMLElement);
    // Before anything inside the element, or on it, hears of the tap.
    element?.addEventListener('click', (event) => this.check(event, element, guarded.service), {
      capture: true,
    });
  }

  /** Decides while the tap is still on its way, so nothing here may take its time. */
  private check(event: Event, element: HTMLElement, service: ServiceName): void {
    if (this.disabled() || this.missingFor(service).length === 0) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    this.stopped.next({ target: event.target, element, service });
  }

  /** Until then nobody knows what an account lacks. Whoever taps elsewhere or leaves meanwhile wants something else. */
  private profileIsThere(): Observable<boolean> {
    const leaves$ = this.router.events.pipe(filter((event) => event instanceof NavigationStart));
    return this.store
      .select(selectIsUserKnown)
      .pipe(
        first(Boolean),
        timeout({ first: LONGEST_WAIT, with: () => of(false) }),
        takeUntil(merge(leaves$, fromEvent(document, 'click', { capture: true }))),
      );
  }

  private ask({ target, element, service }: StoppedTap): Observable<VyloPlusStepResult> {
    const missing = this.missingFor(service);
    if (missing.length === 0) {
      target?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
      return EMPTY;
    }
    // The button's own name may be that of an entry of the dossier.
    trackButtonClick(element, service);
    this.unlocked.stopped = { service, item: this.item() };
    // Only now: home shows this directive, and needs none of what a modal needs.
    return this.injector.get(VyloPlusModalService).openVyloPlusModal({
      vyloPlusActions: missing,
      canDismiss: true,
      serviceFeature: service,
    });
  }

  private missingFor(service: ServiceName): VyloPlusActionType[] {
    return this.requirements.resolveRequiredActions(this.services.getAccessChecks(service));
  }
}
