import type { Triple } from '#config/column/columns';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityType, MagpieBuff } from '#proxy/proto/ActivityProto';
import { maze, stepItem } from '#rules/activities/maze';
import { i18n } from '#runtime/i18n';

export interface MazeTip {
  /** 1: a lucky event with its buff; 2: the rewards for an answer. */
  readonly type: number;
  readonly question: string;
  readonly itemInfo?: readonly Triple[];
  readonly buff?: MagpieBuff;
  readonly flyFun?: (buff: MagpieBuff | undefined, icon: string) => void;
}

const FOLDER = 'activity/ui/348/auto/';
const buffIcons: Partial<Record<MagpieBuff, string>> = {
  [MagpieBuff.DoubleReward]: `${FOLDER}common_icon_fbdj`,
  [MagpieBuff.ShopDiscount]: `${FOLDER}common_icon_zkdj`,
};

/** Gains from a lucky event or an answer on the Skyway. Its button closes it and lets the icon fly. */
export class Actview348TipsView extends BasePanel<MazeTip> {
  override skinName = 'activity/prefabs/views/348/ActView348TipsView';
  override isClickMaskerToClose = false;
  private readonly ui = this.parts({
    titleLb: Label,
    icon: Node,
    item_tlp: GameSprite,
    item_fb: Node,
    item_zk: Node,
    question: GameRichText,
    gp_rewards: ListView,
    ColorBtn: CommonButtonComponent,
  });
  private tip: MazeTip | undefined;

  override initRunData(tip: MazeTip): void {
    this.tip = tip;
    const { ui } = this;
    const { type, question, itemInfo = [], buff } = tip;
    const isLuck = type === 1;
    ui.titleLb.string = i18n(isLuck ? '幸运事件' : '获得奖励');
    ui.question.string = i18n(question);
    ui.icon.active = isLuck && buff !== undefined && buff !== MagpieBuff.ItemProbUp;
    ui.item_fb.active = buff === MagpieBuff.DoubleReward;
    ui.item_zk.active = buff === MagpieBuff.ShopDiscount;
    ui.item_tlp.node.active = buff === MagpieBuff.HPRecover;
    ui.item_tlp.source = stepIcon();
    ui.gp_rewards.node.active = !isLuck;
    ui.gp_rewards.setData(itemInfo);
  }

  override addEvents(): void {
    this.onTap(this.ui.ColorBtn, this.myClose);
  }

  private myClose(): void {
    const { buff, flyFun } = this.tip ?? {};
    this.close();
    flyFun?.(buff, buff === MagpieBuff.HPRecover ? stepIcon() : ((buff && buffIcons[buff]) ?? ''));
  }
}

/** Icon of the item that steps cost. */
function stepIcon(): string {
  const part = ActivityModule.Ins.read(ActivityType.NewMagpie, maze);
  const item = part && stepItem(part.config);
  return (item && EntityDataLoader.Ins.getDataLoader(item)?.icon) ?? '';
}
