import { Pipe, type PipeTransform } from '@angular/core';
import type { SafeHtml } from '@angular/platform-browser';
import { type NodeRenderer, documentToHtmlString } from '@contentful/rich-text-html-renderer';
import { BLOCKS, INLINES } from '@contentful/rich-text-types';
import { assetImageUrl, richTextHtmlFix } from '@vylo/core/content/content-helpers';
import type { ContentAsset, OptionalRichText, RichText } from '@vylo/core/content/content.types';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { HyperlinkPipe } from './hyperlink.pipe';

/** The entry around a document, with what the document may show of other entries. */
interface Holder {
  assets?: readonly ContentAsset[] | null;
}

/** Markup of a document of the content service, with links that stay in the app. */
@Pipe({ name: 'contentfulRtToHtml' })
export class ContentfulRtToHtmlPipe implements PipeTransform {
  private readonly hyperlink = new HyperlinkPipe();

  transform(document: OptionalRichText | null | undefined, holder?: Holder | null): SafeHtml {
    if (!document?.content) return '';
    const assetOf = ({ data }: Parameters<NodeRenderer>[0]): ContentAsset | undefined => {
      const target = data['target'] as ContentAsset;
      return holder?.assets?.find(({ sys }) => sys.id === target.sys.id) ?? target;
    };
    // Without these, the renderer would show the inner names of what it does not know.
    const text: NodeRenderer = (node, next) => next(node.content);
    const html = documentToHtmlString(document as RichText, {
      renderNode: {
        [BLOCKS.EMBEDDED_ASSET]: (node) => image(assetOf(node)),
        [INLINES.ASSET_HYPERLINK]: (node, next) =>
          `<a href="${escapeHtml(assetImageUrl(assetOf(node)) ?? '')}">${next(node.content)}</a>`,
        [INLINES.ENTRY_HYPERLINK]: text,
        [INLINES.RESOURCE_HYPERLINK]: text,
        [INLINES.EMBEDDED_ENTRY]: text,
        [INLINES.EMBEDDED_RESOURCE]: text,
      },
    });
    return this.hyperlink.transform(richTextHtmlFix(html));
  }
}

function image(asset: ContentAsset | undefined): string {
  const url = assetImageUrl(asset);
  return url ? `<img src="${escapeHtml(url)}" alt="${escapeHtml(asset?.fields?.title ?? '')}">` : '';
}
