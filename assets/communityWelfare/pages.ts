import { type NodeSpec, use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { CommunityWelfareGameTaskItem } from '#module/communityWelfare/items/CommunityWelfareGameTaskItem';
import {
  bookmarks,
  button,
  card,
  emptyView,
  fullPanel,
  group,
  itemCell,
  look,
  offerRow,
  picture,
  richText,
  rows,
  skin,
  text,
  wideList,
} from '../component';

/** Width of a page's content, beside the bookmarks. */
export const WIDTH = 576;
const PAGE_SIZE: readonly [number, number] = [WIDTH + 16, 1024];
const BUTTON_BOTTOM = 20;

/** A panel with a page for each bookmark. `behind`: nodes behind the pages. */
export const pagePanel = (name: string, title: string, behind: readonly NodeSpec[] = []): NodeSpec =>
  fullPanel(
    name,
    title,
    [
      ...behind,
      group('viewStack', {
        top: 72,
        center: [0, undefined],
        size: PAGE_SIZE,
        parts: [use(ViewStackComponent)],
      }),
    ],
    { side: bookmarks('tabBar') },
  );

export const page = (name: string, children: NodeSpec['children']): NodeSpec =>
  group(name, { size: PAGE_SIZE }, children);

/**
 * The button at a page's foot. It has the same place on every page, since the host may draw its own button over it.
 * `pageBottom`: distance from the parent's lower edge to that of the page.
 */
export const goButton = (words: string, kind: 'blue' | 'gold' = 'blue', pageBottom = 0): NodeSpec =>
  button('btn_go', words, {
    kind,
    size: [400, 100],
    bottom: BUTTON_BOTTOM + pageBottom,
    center: [0, undefined],
  });

/** The picture at a page's head. */
export const stage = (source: string): NodeSpec =>
  skin('stage', 'stage', {
    size: [WIDTH, 250],
    top: 0,
    center: [0, undefined],
    children: [
      picture('stageLight', 'kit/glow', { size: [300, 300], opacity: 150 }),
      picture('img_title', source, { size: [170, 170], y: 4 }),
    ],
  });

export const heading = (words: string, top: number): NodeSpec =>
  text(`heading${top}`, words, { top, center: [0, undefined], size: [400, 38], fontSize: look.type.large });

/** A page about a place where players can follow the game: its benefits, and the rewards for following. */
export const followPage = (name: string, source: string, children: NodeSpec['children']): NodeSpec =>
  page(name, [
    stage(source),
    text('lb_title', '', { top: 262, center: [0, undefined], size: [WIDTH, 46], fontSize: 32 }),
    card('benefits', { top: 318, center: [0, undefined], size: [WIDTH, 170] }, [
      richText('lb_desc', '', {
        x: 24 - WIDTH / 2,
        align: 'left',
        lineHeight: 37,
        maxWidth: WIDTH - 40,
      }),
    ]),
    heading('福 利', 500),
    rows('list_rewards', {
      cell: itemCell('gift', { side: 120, tappable: true }),
      horizontal: true,
      justify: 'center',
      gap: 16,
      top: 544,
      center: [0, undefined],
      size: [WIDTH, 130],
    }),
    ...(children ?? []),
  ]);

/** A page about an account that players can follow by its QR code. */
export const accountPage = (name: string, source: string, code: string, words: string): NodeSpec =>
  followPage(name, source, [
    heading('关注方式', 694),
    card('way', { top: 738, center: [0, undefined], size: [WIDTH, 220] }, [
      picture('img_qrCode', code, { size: [180, 180], x: 110 - WIDTH / 2 }),
      text('lb_qrCodeDesc', words, {
        size: [WIDTH - 244, 180],
        x: 222 - WIDTH / 2,
        align: 'left',
        overflow: 'shrink',
        lineHeight: 34,
      }),
    ]),
  ]);

/** A page about live streams, with a button that leads there. */
export const livePage = (name: string, title: string, benefits: readonly string[], go: string): NodeSpec =>
  page(name, [
    stage('icon/television'),
    text('lb_title', title, { top: 262, center: [0, undefined], size: [WIDTH, 46], fontSize: 32 }),
    ...benefits.map((words, i) =>
      card(`benefit${i}`, { top: 326 + i * 90, center: [0, undefined], size: [WIDTH, 78] }, [
        picture('tick', 'kit/tick', { size: [40, 40], x: 40 - WIDTH / 2 }),
        text('words', words, { size: [WIDTH - 90, 60], x: 75 - WIDTH / 2, align: 'left' }),
      ]),
    ),
    goButton(go),
  ]);

/** A page with a list of tasks, below a heading and a note. */
export const taskPage = (name: string, words: string, note: string, go: string): NodeSpec =>
  page(name, [
    heading(words, 0),
    text('note', note, {
      top: 42,
      center: [0, undefined],
      size: [WIDTH, 56],
      fontSize: 20,
      color: look.quiet,
    }),
    wideList('list_task', {
      cell: group('task', { size: offerRow('row', WIDTH).size, parts: [use(CommunityWelfareGameTaskItem)] }, [
        offerRow('row', WIDTH),
      ]),
      top: 108,
      bottom: BUTTON_BOTTOM + 116,
      empty: emptyView('暂无任务', { icon: 'icon/scroll' }),
    }),
    goButton(go),
  ]);
