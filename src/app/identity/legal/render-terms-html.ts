import { type NodeRenderer, documentToHtmlString } from '@contentful/rich-text-html-renderer';
import { BLOCKS, INLINES, MARKS } from '@contentful/rich-text-types';
import { richTextHtmlFix, richTextPlainText, slugify } from '@vylo/core/content/content-helpers';
import type { OptionalRichText, RichText } from '@vylo/core/content/content.types';
import { linkMarkup } from '@vylo/ui/rich-text/render-link-html';

/** Markup of a legal document, whose headings can be reached from its table of contents. */
export function renderTermsHtml(document: OptionalRichText): string {
  if (!document.content) return '';
  const taken = new Set<string>();
  const heading =
    (element: string): NodeRenderer =>
    (node, next) =>
      `<${element} id="${slugify(richTextPlainText(node), taken)}">${richTextHtmlFix(next(node.content))}</${element}>`;
  return documentToHtmlString(document as RichText, {
    renderNode: {
      [INLINES.HYPERLINK]: (node, next) => linkMarkup(String(node.data['uri']), next(node.content)),
      [BLOCKS.PARAGRAPH]: (node, next) => `<p>${richTextHtmlFix(next(node.content))}</p>`,
      // The title stands above the table of contents.
      [BLOCKS.HEADING_1]: () => '',
      [BLOCKS.HEADING_2]: heading('h2'),
      [BLOCKS.HEADING_3]: heading('h3'),
      [BLOCKS.HEADING_4]: heading('h4'),
    },
    renderMark: {
      [MARKS.BOLD]: (text) => `<strong>${text}</strong>`,
    },
  });
}
