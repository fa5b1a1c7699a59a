import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import { FishHandbookLO } from '#config/table/fishing';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { FISH_COLOR_CONFIG } from '../FishingEnum';
import { FishingEventType, FishingModule } from '../FishingModule';
import { gainLine } from '../fishWords';
import { FishingMainView } from '../views';

type Pairs = Iterable<readonly [type: number, value: number]>;

/** What fishing gives somebody. Whatever is missing counts as nothing. */
export interface FishingSummary {
  level: number;
  /** The fish in the tank, each with what it adds. */
  fishList?: Iterable<{ readonly attr?: Pairs }>;
  /** What the tank itself adds. */
  attr?: Pairs;
  /** The active entries of the handbook. */
  handbookRecord?: Iterable<number>;
}

/** Attributes from here on are shares. */
const PERCENT = 500;
/** The panel's height with and without the way into the scene. */
const [OWN, OTHERS] = [1063, 1005];
const LAST_COLOR = 7;

/** Sums by attribute, the lowest type first. */
function sum(lists: Iterable<Pairs>): SimpleAttrData[] {
  const sums = new Map<number, number>();
  for (const pairs of lists) {
    for (const [type, value] of pairs) sums.set(type, (sums.get(type) ?? 0) + value);
  }
  return [...sums].sort(([a], [b]) => a - b).map(([type, value]) => gainLine(type, value));
}

/** What tank and handbook bring, and the way to the lake. With a record it shows somebody else's, and leads nowhere. */
export class FishingPreView extends BasePanel<FishingSummary | undefined> {
  override skinName = 'fishing/prefabs/fishingPreView';
  private readonly ui = this.parts({
    fishingBoxColor: GameSprite,
    handBookColor: GameSprite,
    lb_box_level: Label,
    list_base_attr: ListView,
    crossline: Node,
    list_percent_attr: ListView,
    boxEmpty: Node,
    list_handbook: ListView,
    bookEmpty: Node,
    btn_gofishing: GameButton,
  });

  private others: FishingSummary | undefined;

  override initRunData(data?: FishingSummary): void {
    this.others = data;
    if (!data) FishingModule.Ins.needInfo();
  }

  override updateView(): void {
    const { ui, others } = this;
    const { level, fishList, attr, handbookRecord } = others ?? this.own;
    this.root.height = others ? OTHERS : OWN;
    ui.btn_gofishing.node.active = !others;
    ui.lb_box_level.string = `Lv.${level}`;
    const frame = FISH_COLOR_CONFIG[Math.min(Math.max(level, 1), LAST_COLOR)]?.colorIcon ?? '';
    ui.fishingBoxColor.source = frame;
    ui.handBookColor.source = frame;
    this.drawTank(sum([...[...(fishList ?? [])].map((fish) => fish.attr ?? []), attr ?? []]));
    const book = sum([...(handbookRecord ?? [])].map((code) => FishHandbookLO.get(code)?.rewardAttr ?? []));
    ui.list_handbook.replaceAll(book);
    ui.bookEmpty.active = !book.length;
  }

  override addEvents(): void {
    this.hear(this.ui.btn_gofishing, BtnEventType.OnTouchTap, this.goFishing);
    // Opened early, it hears of them a moment later.
    for (const news of [FishingEventType.FishingInfoUpdate, FishingEventType.FishingListUpdate] as const)
      this.hear(FishingModule.Ins, news, () => this.updateView());
  }

  private get own(): FishingSummary {
    const { fishingInfo, fishList } = FishingModule.Ins;
    return { level: fishingInfo?.level ?? 1, fishList, handbookRecord: fishingInfo?.handbookRecord };
  }

  private drawTank(rows: readonly SimpleAttrData[]): void {
    const { ui } = this;
    const base = rows.filter(({ type }) => type < PERCENT);
    const shares = rows.filter(({ type }) => type >= PERCENT);
    ui.list_base_attr.replaceAll(base.map((row) => ({ ...row, appendTxt: '' })));
    ui.list_base_attr.node.active = base.length > 0;
    ui.crossline.active = base.length > 0;
    ui.list_percent_attr.replaceAll(shares);
    // Alone it stands directly below the name.
    ui.list_percent_attr.node.y = base.length ? -36 : 44;
    ui.boxEmpty.active = !rows.length;
  }

  private async goFishing(): Promise<void> {
    await UIMgr.Ins.showCloud();
    if (!this.isFocus) return;
    this.close(false);
    UIMgr.Ins.open(FishingMainView, UILayerType.View, {});
  }
}
