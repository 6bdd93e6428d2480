import type { ModalOptions } from '@ionic/angular/common';

/** Decides who of those that wait opens next. A blocker does not wait: it opens above what is open. */
export const ModalPriority = { LOW: 0, MEDIUM: 1, HIGH: 2, BLOCKER: 3 } as const;
export type ModalPriority = (typeof ModalPriority)[keyof typeof ModalPriority];

/** For a component that is not to come with the app. */
export interface LazyComponent {
  load: () => Promise<ModalOptions['component']>;
}

export interface AppModalOptions extends Omit<ModalOptions, 'component' | 'presentingElement'> {
  component: ModalOptions['component'] | LazyComponent;
  /** "modal_" and what it is for. Dismisses the modal, and names it in the analytics. */
  id?: string;
  /** `LOW` when absent. What is asked from inside an open modal must be a `BLOCKER`, or it waits for that one. */
  priority?: ModalPriority;
  /** Nothing else opens for a result while this modal is open. */
  blockOthers?: boolean;
  /** Every other modal closes when the session ends. */
  outlivesSession?: boolean;
  /** Leaves the upper edge of what it covers visible. */
  card?: boolean;
  /** The answer comes when the modal starts to close, not when it has closed. */
  immediateResult?: boolean;
}
