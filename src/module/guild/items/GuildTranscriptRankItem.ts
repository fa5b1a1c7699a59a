import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { rankMapToImg } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** A member and their damage to the boss. */
export interface GuildTranscriptRankItemVo {
  /** The player's id, by which the row keeps its cell. */
  readonly alterOptiId: number | undefined;
  readonly baseInfo: BaseInfo_GameDef_S2C | undefined;
  readonly num: number;
  readonly rank: number;
}

const backgrounds: Readonly<Partial<Record<number, string>>> = {
  1: 'kit/card_gold',
  2: 'kit/card_silver',
  3: 'kit/card_bronze',
};

export class GuildTranscriptRankItem extends BaseItemRender<GuildTranscriptRankItemVo> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    rank_img: GameSprite,
    rank_lb: Label,
    player_head: PlayerHeadDataComponent,
    name_lb: Label,
    damage_lb: Label,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { baseInfo, num, rank } = this.data;
    const medal = rankMapToImg[rank];
    ui.itemBg.source = backgrounds[rank] ?? 'kit/card';
    ui.rank_img.source = medal ?? '';
    ui.rank_lb.string = medal ? '' : String(rank);
    if (baseInfo) ui.player_head.data = { baseInfo };
    ui.name_lb.string = baseInfo?.name ?? '';
    ui.damage_lb.string = NumberFormatUtils.formatNumStyle1(num);
  }
}
