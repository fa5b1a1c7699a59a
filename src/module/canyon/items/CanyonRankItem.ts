import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { placeWords } from '#component/player/RnakSubViewItem';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { CommonRankItem_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';

export interface CanyonRank {
  readonly rankData: CommonRankItem_GameDef_S2C;
  readonly isOwn: boolean;
}

/** A row of this week's ranking: a player and their wave. */
export class CanyonRankItem extends BaseItemRender<CanyonRank> {
  private readonly ui = this.parts({
    rankBack: GameSprite,
    rankPlace: Label,
    playerHead: PlayerHeadDataComponent,
    rankName: Label,
    rankWaves: Label,
  });

  override dataChanged(): void {
    const { rankData, isOwn } = this.data;
    const { rank, key, playerBaseInfo } = rankData;
    const { ui } = this;
    ui.rankBack.source = isOwn ? 'kit/card_gold' : 'kit/card_light';
    ui.rankPlace.string = rank ? placeWords(rank) : '-';
    ui.playerHead.data = { baseInfo: playerBaseInfo };
    ui.rankName.string = playerBaseInfo?.name ?? '';
    ui.rankWaves.string = i18n('第${0}波', key);
  }
}
