import type { SimpleAttrData } from '#component/attr/SimpleAttrComponent';
import { FishHandbookLO } from '#config/table/fishing';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { AttrForm } from '#proxy/proto/BattleProto';
import { sumPairs } from '#rules/growth/sumPairs';
import { FISH_COLOR_CONFIG } from '../FishingEnum';
import { FishingEventType, FishingModule } from '../FishingModule';
import { gainLine } from '../fishWords';
import { FishingMainView } from '../views';

type Pairs = Iterable<readonly [type: number, value: number]>;

/** The attributes that a player has from fishing. Missing fields add nothing. */
export interface FishingSummary {
  level: number;
  /** The fish in the tank, each with its attributes. */
  fishList?: Iterable<{ readonly attr?: Pairs }>;
  /** Attributes of the tank itself. */
  attr?: Pairs;
  /** The active entries of the handbook. */
  handbookRecord?: Iterable<number>;
}

/** Height of the panel, with the button to the fishing scene and without it. */
const [HEIGHT_WITH_BUTTON, HEIGHT_WITHOUT_BUTTON] = [1063, 1005];
const LAST_COLOR = 7;

/** Sums by attribute, the lowest type first. */
function sum(lists: Iterable<Pairs>): SimpleAttrData[] {
  const sums = sumPairs([...lists].flatMap((pairs) => [...pairs]));
  return [...sums].sort(([a], [b]) => a - b).map(([type, value]) => gainLine(type, value));
}

/**
 * Attributes from tank and handbook, with a button to the fishing scene. Opened with the summary of another player, it
 * shows that player's attributes, and no button.
 */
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

  private otherPlayer: FishingSummary | undefined;

  override initRunData(data?: FishingSummary): void {
    this.otherPlayer = data;
    if (!data) FishingModule.Ins.ensureInfo();
  }

  override updateView(): void {
    const { ui, otherPlayer } = this;
    const { level, fishList, attr, handbookRecord } = otherPlayer ?? this.ownSummary;
    this.root.height = otherPlayer ? HEIGHT_WITHOUT_BUTTON : HEIGHT_WITH_BUTTON;
    ui.btn_gofishing.node.active = !otherPlayer;
    ui.lb_box_level.string = `Lv.${level}`;
    const frame = FISH_COLOR_CONFIG[Math.min(Math.max(level, 1), LAST_COLOR)]?.colorIcon ?? '';
    ui.fishingBoxColor.source = frame;
    ui.handBookColor.source = frame;
    this.drawTank(sum([...[...(fishList ?? [])].map((fish) => fish.attr ?? []), attr ?? []]));
    const book = sum([...(handbookRecord ?? [])].map((code) => FishHandbookLO.get(code)?.rewardAttr ?? []));
    ui.list_handbook.setData(book);
    ui.bookEmpty.active = !book.length;
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_gofishing, this.goFishing);
    // The store may still be waiting for its record when the panel opens.
    for (const event of [FishingEventType.FishingInfoUpdate, FishingEventType.FishingListUpdate] as const)
      this.hear(FishingModule.Ins, event, () => this.updateView());
  }

  private get ownSummary(): FishingSummary {
    const { fishingInfo, fishList } = FishingModule.Ins;
    return { level: fishingInfo?.level ?? 1, fishList, handbookRecord: fishingInfo?.handbookRecord };
  }

  private drawTank(rows: readonly SimpleAttrData[]): void {
    const { ui } = this;
    const base = rows.filter(({ type }) => type < AttrForm.Share);
    const percentages = rows.filter(({ type }) => type >= AttrForm.Share);
    ui.list_base_attr.setData(base.map((row) => ({ ...row, appendTxt: '' })));
    ui.list_base_attr.node.active = base.length > 0;
    ui.crossline.active = base.length > 0;
    ui.list_percent_attr.setData(percentages);
    // Without base attributes above it, the list moves up to the title.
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
