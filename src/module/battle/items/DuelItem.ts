import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { isMe } from '#module/player/isMe';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { BattleModule } from '../BattleModule';

/** Node names of a row's parts, for the left player and for the right one. */
export interface DuelNames {
  readonly heads: readonly [left: string, right: string];
  readonly names: readonly [left: string, right: string];
  /** Rich texts on a dark pill: points, or a league. */
  readonly scores: readonly [left: string, right: string];
  readonly replay: string;
}

const named = <K>(names: readonly string[], kind: K) =>
  Object.fromEntries(names.map((name) => [name, kind])) as Record<string, K>;

/** Row of a past fight between two players, with a button to replay it. The player is on the left. */
export abstract class DuelItem<T> extends BaseItemRender<T> {
  /** The row's prefab takes the names from here, too. */
  static readonly names: DuelNames;
  /** Folder of the pictures for victory and defeat. */
  protected abstract readonly pictures: string;
  /** Rich text for a side, from its values in the record. */
  protected abstract readonly scoreText: (values: string) => string;
  private readonly names = (this.constructor as typeof DuelItem).names;
  private readonly ui = this.parts({
    leftResultImg: GameSprite,
    rightResultImg: GameSprite,
    itemBg: GameSprite,
    battleDate: Label,
  });
  protected readonly heads = this.parts(named(this.names.heads, PlayerHeadDataComponent));
  private readonly labels = this.parts(named(this.names.names, Label));
  private readonly scores = this.parts(named(this.names.scores, GameRichText));
  private readonly buttons = this.parts({ [this.names.replay]: GameButton });

  protected abstract get fight(): BattleRecord_GameDef_S2C;

  /** Whether the player has won a fight that wasn't a draw. */
  protected isWon(isAttacker: boolean): boolean {
    return (this.fight.result === BattleOutcome.EBattleResultWin) === isAttacker;
  }

  /** Without the year and the seconds. */
  protected dateText(time: string): string {
    return time.slice(5, 16);
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.buttons[this.names.replay], () => BattleModule.Ins.playBack(this.fight.battleUuid));
  }

  override dataChanged(): void {
    const { ui, names } = this;
    const { attackBaseInfo, attackKeyStr, defenceBaseInfo, defenceKeyStr, result, battleDt } = this.fight;
    const isAttacker = isMe(attackBaseInfo?.playerId);
    const sides = [
      { baseInfo: attackBaseInfo, values: attackKeyStr },
      { baseInfo: defenceBaseInfo, values: defenceKeyStr },
    ];
    if (!isAttacker) sides.reverse();
    for (const [i, { baseInfo, values }] of sides.entries()) {
      this.heads[names.heads[i]].data = { baseInfo };
      this.labels[names.names[i]].string = baseInfo?.name ?? '';
      this.scores[names.scores[i]].string = this.scoreText(values);
    }
    const isDecided = result === BattleOutcome.EBattleResultWin || result === BattleOutcome.EBattleResultLose;
    const isWon = this.isWon(isAttacker);
    const pictures = ['gj_img_shengli', 'gj_img_shibai'].map((name) => `${this.pictures}/${name}`);
    if (!isWon) pictures.reverse();
    ui.leftResultImg.source = isDecided ? pictures[0] : '';
    ui.rightResultImg.source = isDecided ? pictures[1] : '';
    ui.itemBg.node.scaleX = isDecided && !isWon ? -1 : 1;
    ui.battleDate.string = this.dateText(TimerManager.getFormatBySecond5(battleDt));
  }
}
