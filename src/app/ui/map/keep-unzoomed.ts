/** Pages below others in the stack keep their maps, and one map may take another's place. */
const mapsInSight = new Set<Element>();

/**
 * Android draws the map behind the page, and two fingers enlarge only the page: taps would meet something else. So it
 * keeps its size for as long as a map can be seen.
 */
export function keepUnzoomed(map: Element): void {
  new IntersectionObserver((changes) => {
    if (changes.at(-1)?.isIntersecting) mapsInSight.add(map);
    else mapsInSight.delete(map);
    const limit = mapsInSight.size > 0 ? ', maximum-scale=1' : '';
    const viewport = document.querySelector<HTMLMetaElement>('meta[name="viewport"]');
    if (viewport) viewport.content = viewport.content.replace(/(, maximum-scale=1)?$/, limit);
    // The limit counts from the next time that the whole page is laid out, which no change within the app causes.
    document.documentElement.style.display = limit && 'flow-root';
  }).observe(map);
}
