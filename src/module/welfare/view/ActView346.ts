import { REWARD_STATUS } from '#core/constant/gameCodes';
import { nameOf } from '#engine/assets/paths';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import {
  bigBoxState,
  type JigsawBox,
  JigsawClaim,
  jigsaw,
  jigsawBoxes,
  jigsawTasks,
} from '#rules/activities/jigsaw';
import { i18n } from '#runtime/i18n';
import { JigsawChest } from '../items/JigsawChest';
import { JigsawPiece } from '../items/JigsawPiece';
import { previewGifts } from '../previewGifts';
import { statuses } from '../states';
import { ActView346TaskPanel } from '../views';
import type { JigsawTaskRecord } from './ActView346TaskPanel';

const { AVAILABLE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;
const BIG_BOX_PICTURES = 'activity/ui/346/auto/sdj_icon_sdbx';
const READY_EFFECT = 'activity/ui/7087/spine/ui_yukaxingguang_1/ui_yukaxingguang_1';
const OPENING_EFFECT = 'activity/ui/346/effect/ui_shuangdankaixiang_1/ui_shuangdankaixiang_1';
const [HOP_HEIGHT, HOP_TIME] = [15, 0.5];

/** Jigsaw: each completed task uncovers a piece of a picture, and groups of pieces open reward boxes. */
export class ActView346 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/346/ActView346';
  private readonly ui = this.parts({
    gp_tasks: Node,
    gp_boxs: Node,
    btn_bigBox: GameButton,
    img_bigBox: GameSprite,
    node_effectBigBox: GameSpine,
  });
  private tasks: readonly JigsawTaskRecord[] = [];
  private boxes: readonly JigsawBox[] = [];
  private bigStatus: REWARD_STATUS = UNAVAILABLE;
  private restY = 0;
  private hopping: Tween<Node> | undefined;

  override init(): void {
    this.restY = this.ui.btn_bigBox.node.y;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this._updateTasks();
    this._updateBoxs();
    this._updateBigReward();
  }

  override addEvents(): void {
    super.addEvents();
    const { ui } = this;
    this.onTap(ui.btn_bigBox, this._onBtnBigboxTap);
    ui.gp_tasks.children.forEach((node, place) => {
      const button = node.getComponent(GameButton);
      if (button) this.onTap(button, () => this._onTaskTap(place));
    });
    ui.gp_boxs.children.forEach((node, place) => {
      const button = node.getComponent(GameButton);
      if (button) this.onTap(button, () => this._onBoxTap(place));
    });
  }

  override removeEvents(): void {
    super.removeEvents();
    this.stopHopping();
  }

  override onBtnHelpTap(): void {
    ActivityModule.Ins.showHelp(this.code);
  }

  private _updateTasks(): void {
    const part = this.act.read(jigsaw);
    if (!part) return;
    this.tasks = jigsawTasks(part.config, part.data).map(({ state, ...task }) => {
      return { ...task, actCode: this.code, status: statuses[state] };
    });
    const isComplete = this.tasks.every(({ status }) => status === RECEIVED);
    this.ui.gp_tasks.children.forEach((node, place) => {
      const task = this.tasks[place];
      if (task) node.getComponent(JigsawPiece)?.show(place + 1, task, !isComplete);
    });
  }

  private _updateBoxs(): void {
    const part = this.act.read(jigsaw);
    if (!part) return;
    this.boxes = jigsawBoxes(part.config, part.data);
    this.ui.gp_boxs.children.forEach((node, place) => {
      const box = this.boxes[place];
      if (box) node.getComponent(JigsawChest)?.show(statuses[box.state]);
    });
  }

  private _updateBigReward(): void {
    const part = this.act.read(jigsaw);
    if (!part) return;
    this.stopHopping();
    this.bigStatus = statuses[bigBoxState(part.config, part.data)];
    const { btn_bigBox, img_bigBox, node_effectBigBox: effect } = this.ui;
    const isReady = this.bigStatus === AVAILABLE;
    img_bigBox.source = `${BIG_BOX_PICTURES}${this.bigStatus === RECEIVED ? 2 : 1}.png`;
    effect.setCompleteListener(undefined);
    effect.source = isReady ? READY_EFFECT : '';
    if (!isReady) return;
    effect.play(nameOf(READY_EFFECT), true);
    this.hopping = tween(btn_bigBox.node)
      .to(HOP_TIME, { y: this.restY + HOP_HEIGHT })
      .to(HOP_TIME, { y: this.restY })
      .repeatForever()
      .start();
  }

  private stopHopping(): void {
    this.hopping?.stop();
    this.hopping = undefined;
    this.ui.btn_bigBox.node.y = this.restY;
  }

  private _onTaskTap(place: number): void {
    const task = this.tasks[place];
    if (!task) PopMgr.Ins.show(i18n('找不到对应目标的数据'));
    else if (task.status === RECEIVED) PopMgr.Ins.show(i18n('已领取'));
    else if (!this.act.mustWait()) UIMgr.Ins.open(ActView346TaskPanel, UILayerType.View, task);
  }

  private _onBoxTap(place: number): void {
    const box = this.boxes[place];
    if (!box) PopMgr.Ins.show(i18n('找不到对应目标的数据'));
    else if (box.state === 'claimed') PopMgr.Ins.show(i18n('已领取'));
    else if (box.state === 'open') previewGifts(box.rewards);
    else {
      this.claim(JigsawClaim.Box, box.code);
      this.ui.gp_boxs.children[box.code - 1]?.getComponent(JigsawChest)?.open();
    }
  }

  private _onBtnBigboxTap(): void {
    const part = this.act.read(jigsaw);
    if (this.bigStatus === RECEIVED) PopMgr.Ins.show(i18n('已领取'));
    else if (this.bigStatus === AVAILABLE) {
      this.claim(JigsawClaim.BigBox);
      const { node_effectBigBox: effect } = this.ui;
      effect.source = OPENING_EFFECT;
      effect.playOnce(nameOf(OPENING_EFFECT), () => {
        effect.source = '';
      });
    } else if (part) previewGifts(part.config.bigGifts);
  }

  /** Claims a box, which shows as opened at once. If the claim fails, the box is redrawn as it was. */
  private claim(type: JigsawClaim, code?: number): void {
    this.act.claim({ type, code }, (failure) => {
      if (failure && this.isInit) this.updateView();
    });
  }
}
