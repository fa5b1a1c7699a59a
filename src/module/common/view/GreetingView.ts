import { HeroStarComponent } from '#component/ui/star/HeroStarComponent';
import { TouchType } from '#engine/input/EventTouch';
import { tween } from '#engine/motion/Tween';
import { Label } from '#engine/text/Label';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseView } from '#framework/view/base/BaseView';
import { HeroColorItem } from '#framework/view/model/HeroColorItem';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';

export interface GreetingData {
  code: number;
}

/** Name in the paths of the banner and of the light behind it, by quality. */
const looks: Partial<Record<number, string>> = { 4: 'xiyou', 5: 'jingying', 6: 'chuanshuo', 7: 'chuanqi' };
const DEFAULT_LOOK = 'xiyou';

/** Seconds after opening in which taps are ignored, as they were meant for the previous screen. */
const CLOSE_GUARD = 0.5;

/** Presents a new hero, toy or skin with its name, in front of an animated light. */
export abstract class GreetingView<D = GreetingData> extends BaseView<D> {
  override skinName = 'resources/prefabs/view/entites/greetingView';
  override stays = 5;
  protected readonly ui = this.parts({
    banner: GameSpine,
    light: GameSpine,
    heroDynamicModel: HeroDynamicModel,
    picture: GameSprite,
    heroName: Label,
    heroQualityItem: HeroColorItem,
    heroStarBig: HeroStarComponent,
    lb_close: Label,
  });
  private mayClose = false;

  /** Entity type of what the view presents. */
  protected abstract readonly type: number;
  protected abstract present(loader: BaseEntityDataLoader): void;

  override initRunData(data: D): void {
    const code = this.codeOf(data);
    AudioMgr.Ins.playSound(AudioConfig.UI_GetHero);
    this.mayClose = false;
    const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(this.type, code);
    const look = looks[loader?.color ?? 0] ?? DEFAULT_LOOK;
    playPart(this.ui.banner, this.bannerOf(look), false);
    playPart(this.ui.light, `ui_hdxwj_${look}_02`, true);
    this.ui.heroName.string = loader?.name ?? '';
    if (loader) this.present(loader);
  }

  protected codeOf(data: D): number {
    return (data as GreetingData).code;
  }

  protected bannerOf(look: string): string {
    return `ui_hdxwj_${look}_01`;
  }

  override addEvents(): void {
    this.hear(this.root, TouchType.TOUCH_END, this.handleTap);
    tween(this.ui.lb_close.node)
      .set({ opacity: 0 })
      .delay(CLOSE_GUARD)
      .call(() => {
        this.mayClose = true;
      })
      .to(0.2, { opacity: 255 })
      .start();
  }

  /** Shows a figure, starting with its victory animation, or `picture` if `model` is empty. */
  protected showFigure(model: string, picture: string): void {
    const { heroDynamicModel, picture: image } = this.ui;
    heroDynamicModel.node.active = model !== '';
    image.node.active = model === '';
    image.source = model ? '' : picture;
    if (!model) return;
    const { spine } = heroDynamicModel;
    heroDynamicModel.model = model;
    spine.play('shengli');
    spine.setCompleteListener(() => {
      spine.setCompleteListener(undefined);
      spine.play(ROLE_ACTION.DJ, true);
    });
  }

  private handleTap(): void {
    if (this.mayClose) this.close();
  }
}

function playPart(skeleton: GameSpine, name: string, loop: boolean): void {
  skeleton.source = `hero/ui/spine/${name}/${name}`;
  skeleton.play(name, loop, true);
}
