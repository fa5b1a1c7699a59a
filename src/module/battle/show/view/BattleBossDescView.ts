import { Motions } from '#engine/motion/Motions';
import { shake } from '#engine/motion/shake';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { FightSound } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { MODEL_QUALITY } from '#extension/game/GameSpine';
import { BaseView } from '#framework/view/base/BaseView';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { loaderOf } from '#module/hero/loaderOf';
import { BattleType } from '#proxy/proto/BattleProto';
import { BattleModule } from '../../BattleModule';
import { BattleModuleEventType } from '../../BattleModuleEventType';
import { BattleUtils } from '../../utils/BattleUtils';

export interface BattleBossDescViewVo {
  /** Row of `HeroLO`. */
  readonly code: number;
}

/** Places outside the screen, and at rest, of the band and of the boss. */
const BAND_OUTSIDE_X = 720;
const BOSS_START_Y = -600;
const BOSS_REST_Y = -70;
const BOSS_EXIT_X = 544;
const SQUASH_TIME = 0.16;
const FADE_IN_TIME = 0.12;
/** Parts of its height to which the boss is squashed and stretched when it lands. */
const squashes = [
  [0.5, 'InSine'],
  [1, 'OutSine'],
  [0.7, 'InSine'],
  [1, 'OutSine'],
] as const;

/** Introduces a boss, then leaves by itself. */
export class BattleBossDescView extends BaseView<BattleBossDescViewVo> {
  override skinName = 'battle/prefabs/view/battle_boss_desc_view';
  override stays = 10;
  override ignoreWidgetTopAdjust = true;
  override ignoreWidgetBottomAdjust = true;
  /** Milliseconds from landing to leaving, and seconds of each movement. */
  private readonly aotuCloseTime = 3000;
  private readonly mvoeDuration = 0.3;
  private readonly ui = this.parts({
    desc_gp: Node,
    bg_img: Node,
    wings: Node,
    model: RoleSpine,
    lb_boss_name: Label,
    lb_boss_desc: Label,
  });
  private code = 0;
  private readonly motions = new Motions();
  /** Scale and x of the figure at rest. */
  private size = 1;
  private place = 0;

  override init(): void {
    this.size = this.ui.model.node.scale;
    this.place = this.ui.model.node.x;
  }

  override initRunData({ code }: BattleBossDescViewVo): void {
    const { model, lb_boss_desc, lb_boss_name } = this.ui;
    const avatar = BattleUtils.getAvatarCfg(code, BattleType.EBattleTypeHangUpSystem);
    const loader = loaderOf({ code });
    this.code = avatar ? code : 0;
    model.source = '';
    model.qualityLevel = avatar?.isMulTex === 1 ? MODEL_QUALITY.HIGH : MODEL_QUALITY.NORMAL;
    model.source = loader?.model ?? '';
    model.play(ROLE_ACTION.DJ, true, true);
    lb_boss_desc.string = loader?.desc ?? '';
    lb_boss_name.string = loader?.name ?? '';
  }

  override updateView(): void {
    // Without a boss to introduce the screen closes at once, as the battle waits for it.
    if (!this.code) {
      super.close(false);
      return;
    }
    const { mvoeDuration, ui, size } = this;
    const { node } = ui.model;
    ui.bg_img.x = BAND_OUTSIDE_X;
    for (const part of [ui.bg_img, ui.wings]) {
      part.opacity = 0;
      this.motions.run(tween(part).to(FADE_IN_TIME, { opacity: 255 }));
    }
    this.motions.run(tween(ui.bg_img).to(mvoeDuration, { x: 0 }, { easing: 'OutBack' }));
    // The last introduction has left the figure outside the screen.
    node.setPosition(this.place, BOSS_START_Y);
    node.setScale(size);
    this.motions.run(
      tween(node)
        .to(mvoeDuration, { y: BOSS_REST_Y })
        .call(() => this.land(node)),
    );
  }

  /** Closes the screen after the band and the boss have left it. */
  override close(): void {
    if (this.timers.has(this.leave)) return;
    const { mvoeDuration, ui } = this;
    const moveOut = (node: Node, x: number) =>
      this.motions.run(tween(node).delay(mvoeDuration).to(mvoeDuration, { x }, { easing: 'InOutBack' }));
    moveOut(ui.model.node, BOSS_EXIT_X);
    moveOut(ui.bg_img, -BAND_OUTSIDE_X);
    this.motions.run(tween(ui.wings).delay(mvoeDuration).to(mvoeDuration, { opacity: 0 }));
    this.timers.after(2 * mvoeDuration, this.leave);
  }

  private leave(): void {
    const { code } = this;
    super.close();
    BattleModule.Ins.dispatchEvent(BattleModuleEventType.BossDescViewClose, code);
  }

  override onClose(): void {
    this.motions.stop();
    this.ui.model.setCompleteListener(null);
  }

  private land(node: Node): void {
    const { ui, size } = this;
    AudioMgr.Ins.playSound(FightSound.Land);
    this.motions.run(shake(ui.desc_gp, 1, 20, 5, 2));
    const squash = tween(node);
    for (const [part, easing] of squashes) squash.to(SQUASH_TIME, { scaleY: size * part }, { easing });
    this.motions.run(squash.call(() => this.strike()));
    this.timers.after(this.aotuCloseTime / 1000, this.close);
  }

  private strike(): void {
    const { model } = this.ui;
    model.playOnce(ROLE_ACTION.GJ, () => model.play(ROLE_ACTION.DJ, true, true));
  }
}
