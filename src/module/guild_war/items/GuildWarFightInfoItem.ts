import { constNumber } from '#config/constants';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { GuildModule } from '#module/guild/GuildModule';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import type { WarBattleInfo_GuildWar_S2C } from '#proxy/proto/GuildWarProto';
import { i18n } from '#runtime/i18n';
import { GuildWarEventType, GuildWarModule } from '../GuildWarModule';
import { resultPictures } from '../results';
import { GuildWarStatusMap2Color } from '../types/GuildWarType';
import { GuildWarFightDetailView } from '../views';
import { type Honour, MatchSide } from './MatchSide';

export interface GuildWarFightInfoItemVo {
  readonly info: WarBattleInfo_GuildWar_S2C;
  readonly round: number;
}

/** Number of roads in a battle. */
const RouteNum = 3;
/** State of a match in the current round that isn't over, by phase. */
const doing: Partial<Record<WarPhase, string>> = {
  [WarPhase.GuildMatch]: '',
  [WarPhase.Adjust]: '布阵中',
  [WarPhase.LockTeam]: '锁阵中',
  [WarPhase.Battle]: '战斗中',
};
const honour = (name: string, words: string, color: number): Honour => ({
  picture: `guild_war/ui/ui_atlas/${name}`,
  words,
  color,
});
const UNDERDOG = honour('gj_btn_yrsq', '以弱胜强', 0x6be3b4);
const CLEAN_SWEEP = honour('gj_btn_dhqs', '大获全胜', 0xecff6c);

type Guild = GuildBaseInfo_GameDef_S2C | undefined;

/** The badge for a special victory: all roads won, or a much stronger guild beaten. */
export function honourOf(winner: Guild, loser: Guild, routes: number): Honour | undefined {
  if (!winner || !loser) return undefined;
  if (routes === RouteNum) return CLEAN_SWEEP;
  const minPercent = constNumber('GuildWarFightCapDifferencePercentage');
  const percent = ((loser.fightCap - winner.fightCap) / loser.fightCap) * 100;
  return percent > minPercent ? UNDERDOG : undefined;
}

/** A match between two guilds: its state or result, and the button for its duels. */
export class GuildWarFightInfoItem extends BaseItemRender<GuildWarFightInfoItemVo> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    state_lb: Label,
    statePill: Node,
    vs_img: Node,
    score_lb: Label,
    detail_lb: GameButton,
    wenhao_img: Node,
    side_l: MatchSide,
    side_r: MatchSide,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.detail_lb, this.openDetail);
    for (const side of [this.ui.side_l, this.ui.side_r]) {
      this.onTap(side.button, () => this.showMvps(side));
    }
  }

  override dataChanged(): void {
    const { ui } = this;
    const { info, round } = this.data;
    const { left, right, result } = info;
    const store = GuildWarModule.Ins;
    const phase = store.getCurPhaseInfo().status as WarPhase;
    const words = round === store.curRoundPhaseTiemInfo?.roundNum ? doing[phase] : undefined;
    const isOver = words === undefined;
    ui.statePill.active = words !== '';
    ui.state_lb.string = i18n(words ?? '已结束');
    ui.state_lb.node.color = GuildWarStatusMap2Color[isOver ? WarPhase.Account : phase] ?? 0xffffff;
    ui.vs_img.active = !isOver;
    ui.score_lb.string = isOver ? `${left?.score ?? 0}：${right?.score ?? 0}` : '';
    ui.detail_lb.node.active = isOver;

    const guilds = [left, right].map((side) => side && store.getGuildInfo(side.guildId));
    const isOwn = left?.guildId === GuildModule.Ins.playerGuild?.guildId;
    const pictures = resultPictures(isOver ? result : 0);
    const winner = [BattleOutcome.EBattleResultWin, BattleOutcome.EBattleResultLose].indexOf(result);
    ui.itemBg.source = isOwn ? 'kit/card_gold' : 'kit/card';
    ui.wenhao_img.active = !guilds[1];
    for (const [i, [view, side]] of (
      [
        [ui.side_l, left],
        [ui.side_r, right],
      ] as const
    ).entries()) {
      view.show({
        guild: guilds[i],
        result: pictures[i],
        hasMvps: isOwn && isOver,
        gained: isOver ? (side?.wScore ?? 0) : undefined,
        honour: isOver && i === winner ? honourOf(guilds[i], guilds[1 - i], side?.score ?? 0) : undefined,
      });
    }
  }

  private openDetail(): void {
    const { info, round } = this.data;
    const leftGuildId = info.left?.guildId ?? 0;
    GuildWarModule.Ins.getBattleDetailByRound(leftGuildId, round, ({ left, right, records }) => {
      if (!this.enabledInHierarchy) return;
      UIMgr.Ins.open(GuildWarFightDetailView, UILayerType.View, {
        records,
        leftGuildId,
        rightGuildId: info.right?.guildId,
        round,
        leftNums_l: left?.leftNums,
        leftNums_r: right?.leftNums,
        isNeedCal: false,
        isShowLeftNum: true,
      });
    });
  }

  private showMvps(side: MatchSide): void {
    const { info, round } = this.data;
    const guildId = (side === this.ui.side_l ? info.left : info.right)?.guildId;
    if (!guildId) return;
    GuildWarModule.Ins.dispatchEvent(GuildWarEventType.LookMvpBtn, side.button.node.toWorld(), {
      round,
      guildId,
    });
  }
}
