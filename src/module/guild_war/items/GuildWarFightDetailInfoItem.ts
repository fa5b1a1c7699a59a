import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { BattleModule } from '#module/battle/BattleModule';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { BattleRecord_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { i18n } from '#runtime/i18n';
import { isOurs } from '../duelPoints';
import { resultPictures } from '../results';

export interface GuildWarFightDetailInfoItemVo {
  readonly info: BattleRecord_GuildWar_S2C;
  readonly challengerBaseInfo: BaseInfo_GameDef_S2C | undefined;
  readonly beChallengerBaseInfo: BaseInfo_GameDef_S2C | undefined;
}

/** A duel of the war, with our fighter on the left and a button to watch it. */
export class GuildWarFightDetailInfoItem extends BaseItemRender<GuildWarFightDetailInfoItemVo> {
  private readonly ui = this.parts({
    playerHead_l: PlayerHeadDataComponent,
    playerHead_r: PlayerHeadDataComponent,
    name_lb_l: Label,
    name_lb_r: Label,
    server_lb_l: Label,
    server_lb_r: Label,
    fightcap_lb_l: Label,
    fightcap_lb_r: Label,
    res_img_l: GameSprite,
    res_img_r: GameSprite,
    date_lb: Label,
    detail_Btn: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.detail_Btn, () => BattleModule.Ins.playBack(this.data.info.battleUuid));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { info, challengerBaseInfo, beChallengerBaseInfo } = this.data;
    const [won, lost] = resultPictures(info.result);
    const sides = [
      { card: challengerBaseInfo, result: won },
      { card: beChallengerBaseInfo, result: lost },
    ];
    if (!isOurs(info.challenger) && isOurs(info.beChallenger)) sides.reverse();
    const places = [
      [ui.playerHead_l, ui.name_lb_l, ui.server_lb_l, ui.fightcap_lb_l, ui.res_img_l],
      [ui.playerHead_r, ui.name_lb_r, ui.server_lb_r, ui.fightcap_lb_r, ui.res_img_r],
    ] as const;
    for (const [i, [head, name, server, power, image]] of places.entries()) {
      const { card, result } = sides[i];
      head.node.active = card !== undefined;
      if (card) head.data = { baseInfo: card };
      name.string = card?.name ?? '';
      server.string = card ? i18n`【${i18n(card.serverName)}】` : '';
      power.string = card ? i18n('战力值：${0}', NumberFormatUtils.formatNumStyle1(card.fightCap)) : '';
      image.source = result;
    }
    ui.date_lb.string = TimerManager.getFormatBySecond5(info.battleDt);
  }
}
