import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PlayerModule } from '#module/player/PlayerModule';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** An opponent whom the player may challenge. */
export interface ArenaFoe {
  readonly baseInfo?: BaseInfo_GameDef_S2C;
  readonly grade: number;
}

export interface FoeRow {
  /** The opponent's id, by which the row keeps its cell. */
  readonly alterOptiId: number | undefined;
  readonly info: ArenaFoe;
  /** Whether the background is at full opacity; it is paler in every second row. */
  readonly showBg: boolean;
  /** Whether this opponent's button has a red dot. */
  readonly hasDot: boolean;
  readonly onClickChallengeBtn: (playerId: number) => void;
}

const [STRONGER_COLOR, EQUAL_COLOR, WEAKER_COLOR] = ['#e04a4a', '#5a3b23', '#4ea32a'];
/** Maximum difference of strengths that count as equal, as a share of the player's. */
const EQUAL_TOLERANCE = 0.02;
/** Opacity of every second row's background, of 255. */
const PALE_OPACITY = 130;

/** An opponent with a button for a challenge. The colour of the opponent's strength compares it with the player's. */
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
    this.onTap(this.ui.challengeBtn, () => {
      const { info, onClickChallengeBtn } = this.data;
      if (info.baseInfo) onClickChallengeBtn(info.baseInfo.playerId);
    });
  }

  override dataChanged(): void {
    const { ui } = this;
    const { info, showBg, hasDot } = this.data;
    const { baseInfo, grade } = info;
    const strength = baseInfo?.fightCap ?? 0;
    const ownStrength = PlayerModule.Ins.playerInfo?.fightCap ?? 0;
    ui.itemBg.node.opacity = showBg ? 255 : PALE_OPACITY;
    if (baseInfo) ui.playerHead.data = { baseInfo };
    ui.playerName.string = baseInfo?.name ?? '';
    ui.playerFight.string = NumberFormatUtils.formatNumStyle1(strength);
    const isEven = Math.abs(strength - ownStrength) <= EQUAL_TOLERANCE * ownStrength;
    ui.playerFight.node.color = isEven ? EQUAL_COLOR : strength > ownStrength ? STRONGER_COLOR : WEAKER_COLOR;
    ui.playerScore.string = String(grade);
    NoticeMgr.Ins.setNoticeImg(ui.challengeBtn.node, hasDot);
  }
}
