import { GuildFlag } from '#component/guild/GuildFlag';
import { Node } from '#engine/scene/Node';
import { escapeRichText } from '#engine/text/escapeRichText';
import { Label } from '#engine/text/Label';
import { GameRichText } from '#extension/game/GameRichText';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { RouteBattleRecord_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { shownGuildName } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { GuildWarModule } from '../GuildWarModule';

export interface GuildWarFightDetailResultItemVo {
  readonly recordInfo: RouteBattleRecord_GuildWar_S2C;
  readonly leftGuildId: number;
  readonly rightGuildId: number | undefined;
}

const ROADS = ['', '上路', '中路', '下路'];
const DEFEAT_TEXT =
  '<outline color=#000000 width=2><color=#55D5FF><color=#fff261>${0}</color>${1}已无存活玩家\n<color=#fff261>${2}</color>${3}获得了胜利</color></outline>';
const DRAW_TEXT = '<outline color=#000000 width=2><color=#55D5FF>双方军团已无存活玩家</color></outline>';
const NO_OPPONENT_TEXT =
  '<outline color=#000000 width=2><color=#55D5FF>本轮轮空，</color><color=#fff261>${0}</color><color=#55D5FF>联盟获得胜利</color></outline>';

/** The result of a road, and its reason. */
export class GuildWarFightDetailResultItem extends BaseItemRender<GuildWarFightDetailResultItemVo> {
  private readonly ui = this.parts({
    flag_l: GuildFlag,
    flag_r: GuildFlag,
    guild_name_l: Label,
    guild_name_r: Label,
    wenhao_img: Node,
    result_lb: Label,
    desc_lb: GameRichText,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { recordInfo, leftGuildId, rightGuildId } = this.data;
    const store = GuildWarModule.Ins;
    const left = store.getGuildInfo(leftGuildId);
    const right = rightGuildId ? store.getGuildInfo(rightGuildId) : undefined;
    ui.flag_l.data = left;
    ui.flag_r.data = right;
    ui.guild_name_l.string = shownGuildName(left?.name);
    ui.guild_name_r.string = right ? shownGuildName(right.name) : i18n('轮空');
    ui.wenhao_img.active = !right;
    const road = i18n(ROADS[recordInfo.index] ?? '');
    const [own, theirs] = [left, right].map((guild) => escapeRichText(shownGuildName(guild?.name)));
    const { EBattleResultWin, EBattleResultLose, EBattleResultDraw } = BattleOutcome;
    const texts: Partial<Record<number, readonly [result: string, why: string]>> = {
      [EBattleResultWin]: [i18n('${0}获胜', road), i18n(DEFEAT_TEXT, theirs, road, own, road)],
      [EBattleResultLose]: [i18n('${0}失败', road), i18n(DEFEAT_TEXT, own, road, theirs, road)],
      [EBattleResultDraw]: [i18n('${0}平局', road), i18n(DRAW_TEXT)],
    };
    // Nobody has won the road, but the guild has won the round.
    const noOpponent = [i18n('${0}平局', road), i18n(NO_OPPONENT_TEXT, own)] as const;
    [ui.result_lb.string, ui.desc_lb.string] = right ? (texts[recordInfo.result] ?? ['', '']) : noOpponent;
  }
}
