import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { type HandBookSource, type HandBookStanding, HandBookItemState as State } from '../HandBookKind';
import { handBookKind } from '../handBooks';
import { HandBookStarComp } from './HandBookStarComp';

/** Cell of the handbook: a silhouette until the first star points are claimed. */
export class HandBookItemComp extends BaseItemRender<HandBookSource> {
  private readonly ui = this.parts({
    hero_icon: GameSprite,
    hero_iconBg: GameSprite,
    lb_name: Label,
    btnGet: GameButton,
    btnGround: GameSprite,
    lb_num: Label,
    heroStarNew: HandBookStarComp,
    professionalIcon: GameSprite,
    animStartPos: Node,
    redPoint: Node,
  });
  private standing: HandBookStanding | undefined;

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btnGet, this.btnGetTap);
    const cell = this.getComponent(GameButton);
    if (cell) this.onTap(cell, this.onClick);
    // Each claim changes the score, so this event covers all kinds of things.
    this.hear(HeroModule.Ins, EHeroEventType.HeroStarHandBookReward, this.redraw);
  }

  override dataChanged(): void {
    const { ui, data: source } = this;
    const kind = handBookKind(source.type);
    if (!kind) return;
    const standing = kind.standingOf(source);
    this.standing = standing;
    const { code, state } = standing;
    const { name, picture, points, stars, badge = '' } = kind.faceOf(code);
    const isHidden = state === State.unActive || state === State.canActive;
    const isOpen = canClaim(standing);
    ui.hero_icon.source = picture;
    UIUtils.setBlack(ui.hero_icon.node, isHidden);
    ui.hero_iconBg.source = `kit/cell_${isHidden ? 0 : source.color}`;
    ui.lb_name.string = name;
    ui.lb_num.string = `+${points}`;
    ui.btnGround.source = isOpen ? 'kit/btn_green_small' : 'kit/btn_grey_small';
    ui.lb_num.node.color = isOpen ? '#ffffff' : '#574f49';
    UIUtils.setGrey(ui.animStartPos, !isOpen);
    ui.redPoint.active = isOpen;
    ui.professionalIcon.source = badge;
    ui.heroStarNew.node.active = stars !== undefined;
    const isNext = state === State.hasRedPointAndActiced;
    if (stars !== undefined)
      ui.heroStarNew.data = { starLevel: isNext ? stars - 1 : stars, isCanUpStar: isNext };
  }

  /** Claims the star points. If there are none to claim, the button counts as a part of the cell. */
  private btnGetTap(): void {
    const { data: source, standing, ui } = this;
    if (!standing) return;
    if (!canClaim(standing)) {
      this.onClick();
      return;
    }
    const num = ui.lb_num.string;
    handBookKind(source.type)?.claim(standing.code, (failure) => {
      // The cell may show something else by now.
      if (failure || this.data !== source || !this.enabledInHierarchy) return;
      const from = ui.animStartPos.toWorld();
      HeroModule.Ins.dispatchEvent(EHeroEventType.PlayHandBookRewardAnim, from, num);
    });
  }

  private onClick(): void {
    const { data: source, standing } = this;
    if (standing) handBookKind(source.type)?.showDetail(source, standing.code);
  }
}

const canClaim = ({ state }: HandBookStanding) =>
  state === State.canActive || state === State.hasRedPointAndActiced;
