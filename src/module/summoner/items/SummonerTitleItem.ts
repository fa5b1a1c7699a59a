import type { SummonerTitleLO } from '#config/table/player';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { readJson } from '#runtime/readJson';
import { hasDot, SummonerSkinState as State } from '../SummonerSkinState';

export interface SummonerTitleEntry {
  readonly index: number;
  readonly summonerTitleLo: SummonerTitleLO;
  readonly itemState: State;
  readonly isChoose: boolean;
  click(index: number): void;
}

/** Cell of a title: black if the player can unlock it now, grey if not. */
export class SummonerTitleItem extends BaseItemRender<SummonerTitleEntry> {
  private readonly ui = this.parts({
    frame: GameSprite,
    titleImg: GameSprite,
    dress: Node,
    choose: Node,
    redImg: Node,
  });

  override onEnable(): void {
    super.onEnable();
    const card = this.getComponent(GameButton);
    if (card) this.onTap(card, () => this.data.click(this.data.index));
  }

  override dataChanged(): void {
    const { frame, titleImg, dress, choose, redImg } = this.ui;
    const { summonerTitleLo: row, itemState, isChoose } = this.data;
    frame.source = `kit/cell_${itemState === State.unActive ? 0 : row.color}`;
    titleImg.source = ResPathUtils.getShuzhiPath(row.titleIcon);
    UIUtils.setBlack(titleImg.node, itemState === State.canActive);
    UIUtils.setGrey(titleImg.node, itemState === State.unActive);
    dress.active = itemState === State.weared;
    choose.active = isChoose;
    redImg.active = hasDot(itemState, readJson(row.costs));
  }
}
