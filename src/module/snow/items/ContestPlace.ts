import { avatarPicture } from '#component/player/avatarPicture';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { playerOf, type RankRecord } from '../contestPlaces';

export interface ContestPlaceData {
  /** Undefined: the place is empty. */
  readonly rankData?: RankRecord;
}

/** A player in a contest: rank, avatar, name and score. */
export class ContestPlace extends BaseItemRender<ContestPlaceData> {
  private readonly ui = this.parts({
    rankFace: GameSprite,
    rankTag: Node,
    rankNumber: Label,
    rankName: Label,
    rankValue: Label,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { rankData } = this.data;
    this.node.opacity = rankData ? 255 : 0;
    if (!rankData) return;
    const { name = '', avatar } = playerOf(rankData);
    ui.rankFace.source = avatarPicture(avatar);
    // Players who haven't taken part yet have rank 0.
    ui.rankTag.active = rankData.rank > 0;
    ui.rankNumber.string = String(rankData.rank);
    ui.rankName.string = name;
    ui.rankValue.string = NumberFormatUtils.formatNumStyle1(rankData.key);
  }
}
