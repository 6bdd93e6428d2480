import { DestroyRef, type Renderer2, RendererFactory2, inject } from '@angular/core';

const isLost = (node: Node) => node instanceof Text && !node.parentNode;

/**
 * A browser that translates the page takes our texts away and shows its own: what the app then changes in ours, nobody
 * sees. So before the app changes an element, it undoes what the browser did there, and the browser translates it anew.
 */
export function keepTranslationsCurrent(): void {
  // All renderers have it in common.
  const renderer = Object.getPrototypeOf(inject(RendererFactory2).createRenderer(null, null)) as Renderer2;
  const { insertBefore, parentNode, removeChild, setProperty, setValue } = renderer;
  /** By the element, and by all that it lost: Safari also takes the marks at which parts of a page come and go. */
  const changes = new WeakMap<Node, MutationRecord[]>();

  const observer = new MutationObserver((records) => {
    const places = new Set<Node>();
    for (const { removedNodes, target } of records)
      if (removedNodes.length > 0 && [...removedNodes].some(isLost)) places.add(target);
    for (const record of records) {
      if (!places.has(record.target)) continue;
      const past = changes.get(record.target) ?? [];
      past.push(record);
      for (const node of [record.target, ...record.removedNodes]) changes.set(node, past);
    }
  });

  const undo = (place: Node) => {
    const past = changes.get(place)?.splice(0) ?? [];
    if (past.length === 0) return;
    for (const { addedNodes, nextSibling, removedNodes, target } of past.reverse()) {
      for (const theirs of addedNodes) if (theirs.parentNode === target) target.removeChild(theirs);
      const next = nextSibling?.parentNode === target ? nextSibling : null;
      // They are back where somebody has asked for the original.
      for (const ours of removedNodes) if (!ours.parentNode) target.insertBefore(ours, next);
    }
    observer.takeRecords();
  };

  Object.assign(renderer, {
    insertBefore(this: Renderer2, parent: Node, child: Node, next: Node | null, isMove?: boolean) {
      undo(parent);
      insertBefore.call(this, parent, child, next, isMove);
    },
    parentNode(this: Renderer2, node: Node) {
      undo(node);
      return parentNode.call(this, node) as unknown;
    },
    removeChild(this: Renderer2, parent: Node | null, child: Node, ...more: boolean[]) {
      undo(child.parentNode ?? child);
      removeChild.call(this, parent, child, ...more);
      // What the app takes away itself is not meant.
      observer.takeRecords();
    },
    setProperty(this: Renderer2, element: Node, name: string, value: unknown) {
      // What such words replace must not come back with the next change around them.
      const isContent = name === 'innerHTML' || name === 'textContent';
      if (isContent) undo(element);
      setProperty.call(this, element, name, value);
      if (isContent) observer.takeRecords();
    },
    setValue(this: Renderer2, node: Node, value: string) {
      undo(node);
      setValue.call(this, node, value);
    },
  });
  observer.observe(document.body, { childList: true, subtree: true });
  inject(DestroyRef).onDestroy(() => {
    observer.disconnect();
    Object.assign(renderer, { insertBefore, parentNode, removeChild, setProperty, setValue });
  });
}
