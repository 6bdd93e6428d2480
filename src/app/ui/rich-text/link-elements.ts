import {
  ApplicationRef,
  type ComponentRef,
  type EnvironmentInjector,
  type Type,
  createComponent,
  untracked,
} from '@angular/core';
import { RichTextActionLinkComponent } from './rich-text-action-link.component';
import { RichTextAppLinkComponent } from './rich-text-app-link.component';
import { RichTextInAppBrowserLinkComponent } from './rich-text-in-app-browser-link.component';
import { RichTextRouterLinkComponent } from './rich-text-router-link.component';

const LINK_ELEMENTS: Readonly<Record<string, Type<unknown>>> = {
  'router-link': RichTextRouterLinkComponent,
  'in-app-browser-link': RichTextInAppBrowserLinkComponent,
  'app-link': RichTextAppLinkComponent,
  'action-link': RichTextActionLinkComponent,
};

/** Of the app that runs: the browser keeps the elements for longer. */
let injector: EnvironmentInjector;

/** Texts are inserted as markup, where only elements that the browser knows come to life. */
export function defineLinkElements(ofApp: EnvironmentInjector): void {
  injector = ofApp;
  for (const [name, component] of Object.entries(LINK_ELEMENTS)) {
    if (!customElements.get(name)) customElements.define(name, linkElement(component));
  }
}

function linkElement(component: Type<unknown>): CustomElementConstructor {
  return class extends HTMLElement {
    private content: Node[] | undefined;
    private link: ComponentRef<unknown> | undefined;

    /** Called again when the element moves, as it does when a modal opens. */
    connectedCallback(): void {
      this.content ??= [...this.childNodes];
      // The markup may be inserted while a template is drawn.
      untracked(() => this.show([this.content ?? []]));
    }

    disconnectedCallback(): void {
      this.link?.destroy();
    }

    private show(projectableNodes: Node[][]): void {
      const link = createComponent(component, { environmentInjector: injector, projectableNodes });
      link.setInput('url', this.getAttribute('url') ?? '');
      injector.get(ApplicationRef).attachView(link.hostView);
      this.replaceChildren(link.location.nativeElement as Node);
      this.link = link;
    }
  };
}
