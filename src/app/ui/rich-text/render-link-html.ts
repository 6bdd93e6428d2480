import { escapeHtml } from '@vylo/core/texts/string-utils';

/** What the address of an anchor begins with, and the element that follows it inside the app. */
const LINK_FORMS: readonly { form: RegExp; element: string }[] = [
  { form: /^action:/, element: 'action-link' },
  { form: /^app:/, element: 'app-link' },
  { form: /^(?=https?:\/\/)/i, element: 'in-app-browser-link' },
  { form: /^(?=\/)/, element: 'router-link' },
];
const SYSTEM_LINK = /^(?:tel|mailto):/i;

/** The markup of one link. An address of any other form could leave or reload the app: only its text remains. */
export const renderLinkHtml = (href: string, text: string): string => linkMarkup(href, escapeHtml(text));

/** The same for a content that is clean markup already. */
export function linkMarkup(href: string, content: string): string {
  if (SYSTEM_LINK.test(href)) return `<a href="${escapeHtml(href)}">${content}</a>`;
  const link = LINK_FORMS.find(({ form }) => form.test(href));
  if (!link) return content;
  const url = escapeHtml(href.replace(link.form, ''));
  return `<${link.element} url="${url}">${content}</${link.element}>`;
}
