import { AvatarLO } from '#config/table/heroes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { i18n } from '#runtime/i18n';
import { ChampionModule } from '../ChampionModule';
import type { Tower } from '../towerPlan';

/** A small map of the tower: a star for each floor, the summoner's head at the current one, and the chest on top. */
export class TowerMapComp extends BaseItemRender<Tower> {
  private readonly ui = this.parts({
    mapStars: Node,
    mapHead: Node,
    mapFace: GameSprite,
    mapChest: GameSprite,
    mapGlow: Node,
    mapDot: Node,
    mapWords: Label,
  });

  override dataChanged(): void {
    const { first, last } = this.data;
    const { ui } = this;
    const { passedFloors } = ChampionModule.Ins;
    const isTaken = ChampionModule.Ins.isRewardReveiced(last);
    const isReady = passedFloors >= last && !isTaken;
    const stars = ui.mapStars.children;
    const count = last - first + 1;
    const pitch = (ui.mapStars.height - stars[0].height) / Math.max(1, stars.length - 1, count - 1);
    const heightOf = (floor: number) => (floor - first) * pitch - (ui.mapStars.height - stars[0].height) / 2;
    for (const [i, star] of stars.entries()) {
      star.active = i < count;
      star.y = heightOf(first + i);
      const sprite = star.getComponent(GameSprite);
      if (sprite) sprite.source = first + i <= passedFloors ? 'kit/star_on' : 'kit/star_dark';
    }
    ui.mapHead.y = ui.mapStars.y + heightOf(Math.min(passedFloors + 1, last));
    const skin = SummonerModule.Ins.info?.dermaCode || SummonerUtils.startSkin;
    ui.mapFace.source = ResPathUtils.getShuzhiPath(AvatarLO.get(skin)?.avatar ?? '');
    ui.mapChest.source = isTaken ? 'thing/chest_open' : 'thing/chest';
    ui.mapGlow.active = isReady;
    ui.mapDot.active = isReady;
    ui.mapWords.string = passedFloors >= last ? '' : i18n('还有${0}层', last - passedFloors);
  }
}
