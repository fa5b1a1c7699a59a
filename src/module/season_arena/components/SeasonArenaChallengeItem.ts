import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PlayerModule } from '#module/player/PlayerModule';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Somebody whom the player may challenge. */
export interface ArenaFoe {
  readonly baseInfo?: BaseInfo_GameDef_S2C;
  readonly grade: number;
}

export interface FoeRow {
  readonly info: ArenaFoe;
  /** Every second row stands on a paler ground. */
  readonly showBg: boolean;
  /** The red dot that leads to the page ends at this opponent's button. */
  readonly hasDot: boolean;
  readonly onClickChallengeBtn: (playerId: number) => void;
}

const [STRONGER, EQUAL, WEAKER] = ['#e04a4a', '#5a3b23', '#4ea32a'];
/** So much more or less strength makes no difference. */
const SLACK = 0.02;
/** Of 255. */
const PALE = 130;

/** An opponent, how strong he is beside the player, and the way to challenge him. */
export class SeasonArenaChallengeItem extends BaseItemRender<FoeRow> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    playerHead: PlayerHeadDataComponent,
    playerName: Label,
    playerFight: Label,
    playerScore: Label,
    challengeBtn: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.challengeBtn, BtnEventType.OnTouchTap, () => {
      const { info, onClickChallengeBtn } = this.data;
      if (info.baseInfo) onClickChallengeBtn(info.baseInfo.playerId);
    });
  }

  override dataChanged(): void {
    const { ui } = this;
    const { info, showBg, hasDot } = this.data;
    const { baseInfo, grade } = info;
    const strength = Number(baseInfo?.fightCap ?? 0);
    const own = Number(PlayerModule.Ins.playerInfo?.fightCap ?? 0);
    ui.itemBg.node.opacity = showBg ? 255 : PALE;
    if (baseInfo) ui.playerHead.data = { baseInfo };
    ui.playerName.string = baseInfo?.name ?? '';
    ui.playerFight.string = NumberFormatUtils.formatNumStyle1(strength);
    const isEven = Math.abs(strength - own) <= SLACK * own;
    ui.playerFight.node.color = isEven ? EQUAL : strength > own ? STRONGER : WEAKER;
    ui.playerScore.string = String(grade);
    NoticeMgr.Ins.setNoticeImg(ui.challengeBtn.node, hasDot);
  }
}
