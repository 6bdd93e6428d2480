import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { logger } from '@vylo/core/logger/logger';
import { getInsurer } from '@vylo/profile/public/insurer-lookup';
import { OSTREL_ID } from '@vylo/profile/public/insurer-registry';
import { setUpApp } from '../../../testing/app';
import type { ChronicGuidePage } from './chronic-guide-page';
import { ChronicGuideService } from './chronic-guide.service';

const link = (id: string, linkType = 'Entry') => ({ sys: { type: 'Link', linkType, id } });
const entry = (id: string, fields: object) => ({ sys: { type: 'Entry', id }, fields });
const service = (id: string) => ({
  nodeType: 'embedded-entry-block',
  data: { target: link(id) },
  content: [],
});
const heading = (value: string) => ({
  nodeType: 'heading-3',
  data: {},
  content: [{ nodeType: 'text', value, marks: [], data: {} }],
});

const GROUPS = ['All', 'Tessan', 'Duromel', 'Ostrel', 'Non-partner insurers'];
const Entry = [
  ...GROUPS.map((name) => entry(name, { name })),
  entry('app', { heading: 'Ask a doctor', internalLink: '/telemedicine', icon: link('picture', 'Asset') }),
];
const Asset = [
  { sys: { type: 'Asset', id: 'picture' }, fields: { file: { url: '//images.example/doctor.jpg' } } },
];

describe('the guide for chronic diseases', () => {
  function load(pages: object[], insurerId?: string, trackingGroupId?: number): ChronicGuidePage[] {
    setUpApp();
    let loaded: ChronicGuidePage[] = [];
    TestBed.inject(ChronicGuideService)
      .getChronicGuidePages(getInsurer(insurerId), trackingGroupId, 'de')
      .subscribe((found) => (loaded = found));
    TestBed.inject(HttpTestingController)
      .expectOne(({ params }) => params.get('content_type') === 'chronicGuidePage')
      .flush({
        items: pages.map((fields, index) => entry(`page-${index}`, fields)),
        includes: { Entry, Asset },
      });
    return loaded;
  }

  it.each([
    ['8', 'All Tessan'],
    ['1580', 'All Duromel'],
    [OSTREL_ID, 'All Ostrel'],
    ['32', 'All Non-partner insurers'],
    [undefined, 'All'],
  ])('shows to the customers of %s the pages for %s', (insurerId, groups) => {
    const pages = GROUPS.map((name) => ({ slug: name, insurer: [link('withdrawn'), link(name)] }));
    expect(
      load(pages, insurerId, -1)
        .map(({ slug }) => slug)
        .join(' '),
    ).toBe(groups);
  });

  it.each([
    [-1, 'half always'],
    [50, 'half'],
    [51, ''],
    [undefined, ''],
  ])('shows to tracking group %s: %s', (group, slugs) => {
    const insurer = [link('All')];
    const pages = [
      { slug: 'half', insurer, trackingGroupId: 0, trackingGroupIdEnd: 50 },
      { slug: 'always', insurer },
    ];
    expect(
      load(pages, '8', group)
        .map(({ slug }) => slug)
        .join(' '),
    ).toBe(slugs);
  });

  it('lists services below their headings, without those that were withdrawn', () => {
    vi.spyOn(logger, 'debug').mockReturnValue();
    const content = [
      service('app'),
      heading('Soon'),
      heading('At home'),
      service('withdrawn'),
      service('app'),
      { nodeType: 'hr' },
    ];
    const [page] = load(
      [{ insurer: [link('All')], body: { nodeType: 'document', data: {}, content } }],
      '8',
      -1,
    );
    expect(page?.serviceLists.map((list) => [list.heading, list.services.length])).toEqual([
      [undefined, 1],
      ['Soon', 0],
      ['At home', 1],
    ]);
    expect(page?.serviceLists[0]?.services[0]).toMatchObject({
      title: 'Ask a doctor',
      internalLink: '/telemedicine',
      imageUrl: 'https://images.example/doctor.jpg',
    });
  });
});
