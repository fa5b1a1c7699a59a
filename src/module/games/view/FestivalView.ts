import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { showDot } from '#framework/service/notice/showDot';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import { NoticeType } from '#module/notice/NoticeType';
import { bestTier, harvest } from '#rules/activities/harvest';
import { i18n } from '#runtime/i18n';
import type { FestivalButton } from '../festivals';

/** Number of lanterns, each with room for a gift. */
const LANTERN_COUNT = 11;
/** Distance by which a gift floats up and down, and seconds of a half wave. */
const [FLOAT_HEIGHT, FLOAT_TIME] = [7, 1.2];
/** Place of the red dot on a button. */
const DOT = { x: 23, y: 60 };

/** Screen of a festival: buttons to its activities, and lanterns that fill with gifts, which a tap claims. */
export abstract class FestivalView extends ActivityBaseView<undefined> {
  override isOpaque = true;
  /** Code of the activity that brings the gifts. */
  protected abstract readonly harvest: number;
  protected abstract readonly buttons: readonly FestivalButton[];
  /** Beginning of the lanterns' picture names. The code of their tier follows, or 0 for unlit ones. */
  protected readonly lanternPath: string = 'thing/lantern_';
  private readonly lanterns = this.parts({ gp_19_rewards: GameButton });
  private boxTween: Tween<Node>[] = [];

  override updateView(): void {
    this.code = this.harvest;
    super.updateView();
    this._updateRewards();
    this._updateLanternBg();
    this.updateButtons();
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.lanterns.gp_19_rewards, this._onBtn19RewardTap);
    for (const { button: name, code, isQuiet } of this.buttons) {
      const button = this.getComponent(name, GameButton);
      if (!button) continue;
      this.onTap(button, () => this.open(code));
      if (!isQuiet) showDot(this, NoticeType.makeActivityType(code), button.node.children[0], DOT);
    }
    for (const event of [ActivityModuleEventType.INFOS_UPDATE, ActivityModuleEventType.NEW_DAY] as const) {
      this.hear(ActivityModule.Ins, event, () => {
        if (!ActivityModule.Ins.isOpen(this.harvest)) this.close();
      });
    }
    if (!this.boxTween.length) this.boxTween = this.slots.map(([, icon]) => float(icon));
    for (const floating of this.boxTween) floating.start();
    // The server doesn't push new gifts, so they are requested.
    ActivityModule.Ins.askForData(this.harvest);
  }

  override removeEvents(): void {
    super.removeEvents();
    for (const floating of this.boxTween) floating.stop();
  }

  override onDataUpdate(code: number): void {
    super.onDataUpdate(code);
    if (this.buttons.some((entry) => entry.comesAndGoes && entry.code === code)) this.updateButtons();
  }

  /** Each lantern with the icon of its gift, and its light. */
  private get slots(): (readonly [lantern: Node, icon: Node, light: Node | undefined])[] {
    const lanterns = this.lanterns.gp_19_rewards.node.children.slice(0, LANTERN_COUNT);
    return lanterns.map((lantern) => [lantern, lantern.children[1], lantern.children[2]]);
  }

  private _updateRewards(): void {
    const { rewards = [] } = this.act.read(harvest)?.data ?? {};
    for (const [place, [, icon, light]] of this.slots.entries()) {
      const reward = rewards[place];
      const thing = reward && EntityDataLoader.Ins.getDataLoader(reward);
      const sprite = icon.getComponent(GameSprite);
      icon.active = thing !== undefined;
      if (light) light.active = icon.active;
      if (sprite) sprite.source = thing?.icon ?? '';
    }
  }

  /** All lanterns look like the player's quickest tier. */
  private _updateLanternBg(): void {
    const { config, data } = this.act.read(harvest) ?? {};
    const { code: best = 0 } = bestTier(config?.tiers ?? [], data?.cdCodeL ?? []) ?? {};
    for (const [lantern] of this.slots) {
      const sprite = lantern.getComponent(GameSprite);
      if (sprite) sprite.source = `${this.lanternPath}${best}`;
    }
  }

  private updateButtons(): void {
    for (const { button, code, comesAndGoes } of this.buttons) {
      const node = this.getNode(button);
      if (node && comesAndGoes) node.active = ActivityModule.Ins.isOpen(code);
    }
  }

  private open(code: number): void {
    if (ActivityModule.Ins.isOpen(code)) ActivityModule.Ins.openViewByCode(code);
    else PopMgr.Ins.show(i18n('活动未开启'));
  }

  private _onBtn19RewardTap(): void {
    if (this.act.read(harvest)?.data.rewards.length) this.act.claim();
    else PopMgr.Ins.show(i18n('当前无祈福的奖励'));
  }
}

function float(icon: Node): Tween<Node> {
  const { y } = icon;
  return tween(icon)
    .to(FLOAT_TIME, { y: y - FLOAT_HEIGHT })
    .to(FLOAT_TIME, { y: y + FLOAT_HEIGHT })
    .repeatForever();
}
