import type { ChampionLO } from '#config/table/dungeons';
import { strengthText } from '#core/utils/NumberFormatUtils';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { MODEL_QUALITY } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { CommonRewardPreviewView } from '#module/common/views';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { ChampionModule, ChampionModuleEventType } from '../ChampionModule';
import { showFloor } from '../showFloor';
import type { FloorData } from '../towerPlan';

/** Colours and pictures of passed floors, of the floor to fight for, and of those above it. */
const PASSED_LOOK = { room: 'kit/room_done', plate: 'kit/card', name: '#676361', power: '#a3a4ad' };
const CURRENT_LOOK = { room: 'kit/room_now', plate: 'kit/card_light', name: '#b45530', power: '#ffe38c' };
const UPCOMING_LOOK = { ...CURRENT_LOOK, room: 'kit/room_next' };
/** Size of the enemy on the floor to fight for, and on those above it. */
const [CURRENT_ENEMY_SCALE, UPCOMING_ENEMY_SCALE] = [0.32, 0.275];

/** A storey of the tower: a floor, the roof with the chest, or the ground. */
export class ChampionFloorItemComp extends BaseItemRender<FloorData> {
  private readonly ui = this.parts({
    topFloorImg: Node,
    rewardBox: GameButton,
    rewardBoxImg: GameSprite,
    boxEffect1: Node,
    bottomFloorImg: Node,
    storey: Node,
    floorIcon: GameSprite,
    here: Node,
    namePlate: GameSprite,
    passedMark: Node,
    modelNode: HeroDynamicModel,
    titleName: Label,
    fightNum: Label,
    previewBtn: GameButton,
  });
  private floating: Tween<Node> | undefined;

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.previewBtn, () => {
      if (this.data.cfg) showFloor(this.data.cfg);
    });
    this.onTap(this.ui.rewardBox, this.onChest);
    this.hear(ChampionModule.Ins, ChampionModuleEventType.ChampionInfoUpdate, this.showChest);
  }

  override onDisable(): void {
    super.onDisable();
    this.floating?.stop();
  }

  override dataChanged(): void {
    const { cfg, isTop = false, isBottom = false } = this.data;
    const { ui } = this;
    ui.topFloorImg.active = isTop;
    ui.bottomFloorImg.active = isBottom;
    ui.storey.active = !isTop && !isBottom && cfg !== undefined;
    if (isTop) this.showChest();
    else if (cfg) this.showStorey(cfg);
  }

  private showStorey(cfg: ChampionLO): void {
    const { ui } = this;
    const next = ChampionModule.Ins.championInfo?.id ?? 1;
    const look = cfg.id < next ? PASSED_LOOK : cfg.id === next ? CURRENT_LOOK : UPCOMING_LOOK;
    const isPassed = look === PASSED_LOOK;
    ui.floorIcon.source = look.room;
    ui.here.active = look === CURRENT_LOOK;
    ui.namePlate.source = look.plate;
    ui.passedMark.active = isPassed;
    ui.titleName.string = cfg.name;
    ui.titleName.node.color = look.name;
    ui.fightNum.string = strengthText(cfg.fightCapacity);
    ui.fightNum.node.color = look.power;
    UIUtils.setGrey(ui.previewBtn.node, isPassed);
    const { modelNode } = ui;
    modelNode.node.active = !isPassed;
    if (isPassed) return;
    const size = look === CURRENT_LOOK ? CURRENT_ENEMY_SCALE : UPCOMING_ENEMY_SCALE;
    modelNode.node.setScale(-size, size);
    modelNode.qualityLevel = MODEL_QUALITY.LOW;
    modelNode.code = readJson(cfg.creep1)[0] ?? 0;
  }

  private showChest(): void {
    const { cfg, isTop } = this.data ?? {};
    if (!isTop || !cfg) return;
    const { rewardBoxImg, boxEffect1, rewardBox } = this.ui;
    const isTaken = ChampionModule.Ins.isRewardReveiced(cfg.id);
    const isReady = !isTaken && ChampionModule.Ins.passedFloors >= cfg.id;
    rewardBoxImg.source = isTaken ? 'thing/chest_open' : 'thing/chest';
    boxEffect1.active = isReady;
    this.floating?.stop();
    rewardBoxImg.node.y = 0;
    if (isReady)
      this.floating = tween(rewardBoxImg.node).to(0.5, { y: 10 }).to(0.5, { y: 0 }).repeatForever().start();
    rewardBox.node.active = true;
  }

  private onChest(): void {
    const { cfg } = this.data;
    if (!cfg) return;
    const store = ChampionModule.Ins;
    if (store.isRewardReveiced(cfg.id)) PopMgr.Ins.show(i18n('已领取'));
    else if (store.passedFloors >= cfg.id) store.openChest(cfg.id);
    else {
      const entityList = EntityDataLoader.Ins.getRewardList(readJson(cfg.achievementReward));
      UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList });
    }
  }
}
