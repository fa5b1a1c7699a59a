import { ActivityModule } from '../ActivityModule';
import {
  type ActivityArgs,
  ActivityModuleEventType,
  type ActivityReply,
  type Meanwhile,
} from '../ActivityModuleEventType';
import { ActivityBaseView } from './ActivityBaseView';
import type { ActivityOpenData } from './ActivityOpenData';
import { showGains, showMissedGains } from './ScreenAct';

/** Seconds after which an animation that hasn't called `end` is cut off. */
const MAX_PLAY_TIME = 20;

/** Plays the animation for a reply's `info`, and calls `end` when it is over. */
type Play = (info: unknown, end: () => void) => void;

interface Turn {
  /** Activity and arguments of the request, by which its reply is recognised. */
  readonly code: number;
  readonly asked: string;
  readonly play: Play;
  reply?: ActivityReply;
}

/**
 * Base of a page on which the player takes turns, such as throws of a dice. A turn blocks the window's touches, sends a
 * request, plays an animation for the reply, shows the gains, and then draws the new state. Reply, new data and the end
 * of the animation may come in any order. The stores are updated with the reply, so a player who closes the page during
 * the animation sees the gains at once.
 */
export class BoardView<
  D extends ActivityOpenData | undefined = ActivityOpenData,
> extends ActivityBaseView<D> {
  private turn: Turn | undefined;

  /** What still takes touches during a turn, such as a switch that shortens the animation. */
  protected get meanwhile(): Meanwhile {
    return {};
  }

  /** Whether a turn is under way, from the tap to the end of its animation. */
  override get isPlaying(): boolean {
    return this.turn !== undefined;
  }

  /**
   * Takes a turn, unless one is under way. If the request fails, the turn ends without an animation. `act`: the
   * activity that gets the request, if it isn't the page's own.
   */
  protected takeTurn(args: object, play: Play, act = this.act): void {
    // A confirmation dialog may still be open after its page has closed.
    if (this.turn || !this.root.activeInHierarchy) return;
    const turn: Turn = { code: act.code, asked: JSON.stringify(args), play };
    this.turn = turn;
    this.block(true);
    act.operate(args, (failure) => {
      if (this.turn === turn && (failure || !turn.reply)) this.endTurn();
    });
  }

  /** Plays the reply to another screen's request, such as the claim of a prize, as if it were a turn of this page. */
  protected playReply(reply: ActivityReply, play: Play): void {
    if (this.turn) {
      showGains(reply);
      return;
    }
    const turn: Turn = { code: this.code, asked: '', play };
    this.turn = turn;
    this.block(true);
    this.answer(turn, reply);
  }

  /**
   * Override to stop the turn's effects, movements and timers. Called when the turn is over or the page closes. Without
   * a reply, the request has failed or the player has left before the reply.
   */
  protected onTurnEnd(_reply?: ActivityReply): void {}

  /** Shows the gains of a turn. Override it to offer the next turn as well. */
  protected reveal(reply: ActivityReply): void {
    showGains(reply);
  }

  override onDataUpdate(code: number): void {
    // During a turn the board keeps its old state until the animation is over.
    if (!this.turn) super.onDataUpdate(code);
  }

  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    const { turn } = this;
    const [extra] = asked;
    if (!turn || turn.reply || extra?.code !== turn.code || extra.jsonArgs !== turn.asked) {
      super.commonOperationHandle(asked, reply);
      return;
    }
    this.answer(turn, reply);
  }

  /** Shows the gains of a turn whose page has closed before the end of the animation. */
  protected revealMissed(reply: ActivityReply): void {
    showMissedGains(reply);
  }

  override removeEvents(): void {
    const reply = this.turn && this.leaveTurn();
    super.removeEvents();
    if (reply) this.revealMissed(reply);
  }

  /** Blocks the window's touches and freezes its resource bar. Override it for boards that need no block. */
  protected block(isOn: boolean): void {
    ActivityModule.Ins.dispatchEvent(ActivityModuleEventType.BLOCkVIEW, isOn, this.meanwhile);
  }

  private answer(turn: Turn, reply: ActivityReply): void {
    turn.reply = reply;
    // Stored first, because the animation may end at once and the next turn follow.
    ActivityModule.Ins.keepRecord(turn.code, reply);
    const end = () => {
      if (this.turn === turn) this.endTurn();
    };
    this.timers.after(MAX_PLAY_TIME, end);
    turn.play(reply.info, end);
  }

  private endTurn(): void {
    const reply = this.leaveTurn();
    if (reply) this.reveal(reply);
    this.updateView();
  }

  private leaveTurn(): ActivityReply | undefined {
    const reply = this.turn?.reply;
    this.turn = undefined;
    this.block(false);
    this.onTurnEnd(reply);
    return reply;
  }
}
