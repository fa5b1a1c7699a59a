import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { i18n } from '#runtime/i18n';
import { BattleUtils } from '../utils/BattleUtils';
import type { BattleVo } from '../vos/BattleVo';
import { type BattleStatisticsItemVo, statisticsRows } from './statisticsRows';

export interface BattleStatisticsData {
  readonly battleVo: BattleVo;
  /** Called when the player taps a row. */
  readonly clickItemCb?: (battle: BattleVo, row: BattleStatisticsItemVo) => void;
}

interface Column {
  readonly side: BattleCampPosType;
  readonly list: ScrollerListComponent;
  readonly strip: GameSprite;
  readonly end: Label;
  readonly head: PlayerHeadDataComponent;
  readonly avatar: GameSprite;
  readonly name: Label;
}

const won = { strip: 'battle/ui3/jjc_img_shenglitiao', words: '胜利', color: '#FBDF9F' };
const lost = { strip: 'battle/ui3/jjc_img_shibaitiao', words: '失败', color: '#AADCF8' };

/** Damage and healing of all fighters in a battle, one column per team. */
export class BattleStatisticsView extends BasePanel<BattleStatisticsData> {
  override skinName = 'battle/prefabs/view/BattleStatisticsSkin';
  private readonly ui = this.parts({
    ScrollView1: ScrollerListComponent,
    ScrollView2: ScrollerListComponent,
    player_head_1: PlayerHeadDataComponent,
    player_head_2: PlayerHeadDataComponent,
    img_avatar_1: GameSprite,
    img_avatar_2: GameSprite,
    name_lb_1: Label,
    name_lb_2: Label,
    result_lb_1: Label,
    result_lb_2: Label,
    bg_result1: GameSprite,
    bg_result2: GameSprite,
  });
  private opened: BattleStatisticsData | undefined;

  override updateView(data = this.opened): void {
    this.opened = data;
    if (!data) return;
    const { teams, result, entityResults } = data.battleVo;
    const isSwapped = BattleUtils.isBattleCampPosChanged(data.battleVo);
    for (const [place, column] of this.columns.entries()) {
      const side = isSwapped ? 1 - place : place;
      const team = teams[side];
      const { strip, words, color } =
        result === (side ? BattleOutcome.EBattleResultWin : BattleOutcome.EBattleResultLose) ? lost : won;
      column.strip.source = strip;
      column.end.string = i18n(words);
      column.end.node.color = color;
      if (team) showLeader(column, team);
      column.list.setData(team ? statisticsRows(team, entityResults) : []);
    }
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(CommonModule.Ins, CommonModuleEventType.OnClickBattleStatisticItem, (row) => {
      const { battleVo, clickItemCb } = this.opened ?? {};
      if (battleVo && row) clickItemCb?.(battleVo, row as BattleStatisticsItemVo);
    });
  }

  override onClose(): void {
    super.onClose();
    this.opened = undefined;
  }

  /** The nodes of both columns, from the left. */
  private get columns(): readonly Column[] {
    const { ui } = this;
    return [
      {
        side: BattleCampPosType.Left,
        list: ui.ScrollView1,
        strip: ui.bg_result1,
        end: ui.result_lb_1,
        head: ui.player_head_1,
        avatar: ui.img_avatar_1,
        name: ui.name_lb_1,
      },
      {
        side: BattleCampPosType.Right,
        list: ui.ScrollView2,
        strip: ui.bg_result2,
        end: ui.result_lb_2,
        head: ui.player_head_2,
        avatar: ui.img_avatar_2,
        name: ui.name_lb_2,
      },
    ];
  }
}

/** Shows the team's player, or the leader of a team without a player. */
function showLeader({ side, head, avatar, name }: Column, team: SBattleTeam_BattleDef_S2C): void {
  const { baseInfo, playerId } = team;
  // Keeps a tap on the head from opening the player's card.
  const useAutoCB = () => {};
  const leader = baseInfo ? undefined : BattleUtils.getTeamInfo(team, side);
  head.node.active = baseInfo !== undefined;
  head.data = baseInfo ? { playerId, baseInfo, useAutoCB } : { useAutoCB };
  avatar.source = leader?.avatar ?? '';
  name.string = baseInfo?.name ?? leader?.name ?? '';
}
