import { pop } from '#component/effect/motions';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { playerOf } from '../contestPlaces';
import { ContestPlace, type ContestPlaceData } from './ContestPlace';

const MEDALS = ['1st', '2nd', '3rd'];

/** A guest at the table. */
export class ActView1023ItemComp extends ContestPlace {
  private readonly marks = this.parts({ rankTag: Node, rankMedal: GameSprite });

  override dataChanged(): void {
    super.dataChanged();
    const medal = MEDALS[(this.data.rankData?.rank ?? 0) - 1];
    if (medal) this.marks.rankTag.active = false;
    this.marks.rankMedal.source = medal ? `icon/${medal}-place-medal` : '';
  }

  /** Shows new data, with an animation if another player has taken this seat. */
  actionFunc(data: ContestPlaceData): void {
    const [before, now] = [this.data, data].map(({ rankData }) => rankData && playerOf(rankData).playerId);
    this.data = data;
    if (now && now !== before) pop(this.node).start();
  }
}
