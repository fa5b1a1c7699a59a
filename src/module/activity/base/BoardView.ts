import { clock } from '#runtime/Clock';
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

/** No play lasts longer: one whose end never comes is over then. */
const LONGEST = 20_000;

/** Plays what the server has answered, and calls `end` once all of it has been seen. */
type Play = (info: unknown, end: () => void) => void;

interface Turn {
  /** The activity that was asked, and the request, by which its reply is known. */
  readonly code: number;
  readonly asked: string;
  readonly play: Play;
  reply?: ActivityReply;
}

/**
 * A page on which each turn takes one course: the window takes no touches, the server is asked, its answer is played,
 * what it has brought is shown, and the board shows the new state. Reply, new data and the end of the play may come in
 * any order. The stores hold everything when the reply is there: whoever leaves in the middle misses the play, and sees at
 * once what it has brought.
 */
export class BoardView<
  D extends ActivityOpenData | undefined = ActivityOpenData,
> extends ActivityBaseView<D> {
  private turn: Turn | undefined;
  private guard = 0;

  /** Such as a switch that shortens the play. */
  protected get meanwhile(): Meanwhile {
    return {};
  }

  /** From the tap to the end of its play. */
  get isPlaying(): boolean {
    return this.turn !== undefined;
  }

  /**
   * Takes a turn, unless one is being played. Refused or without an answer, it ends at once. `play` gets the reply's
   * `info`. `act`: another activity that takes what this one's players spend.
   */
  protected takeTurn(args: object, play: Play, act = this.act): void {
    // A question may still be open when its page has gone.
    if (this.turn || !this.root.activeInHierarchy) return;
    const turn: Turn = { code: act.code, asked: JSON.stringify(args), play };
    this.turn = turn;
    this.block(true);
    act.operate(args, (failure, reply) => {
      if (this.turn === turn && (failure || !turn.reply)) this.endTurn();
      else if (this.turn !== turn && reply && !turn.reply) showMissedGains(reply);
    });
  }

  /** What another screen of the activity has asked for, such as the claim of a prize, takes the same course from here on. */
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
   * For what must stop with the turn, be it over or left: effects, walks, timers. Without a reply it was refused, or the
   * player left before there was one.
   */
  protected onTurnEnd(_reply?: ActivityReply): void {}

  /** Shows what a turn has brought. Draws that offer the next one have more to say. */
  protected reveal(reply: ActivityReply): void {
    showGains(reply);
  }

  override onDataUpdate(code: number): void {
    // The board shows the new state when it has been played.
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

  /** The player has left before the play was over. */
  protected revealMissed(reply: ActivityReply): void {
    showMissedGains(reply);
  }

  override removeEvents(): void {
    const reply = this.turn && this.leaveTurn();
    super.removeEvents();
    if (reply) this.revealMissed(reply);
  }

  /** Keeps the window's touches, and the numbers in its bar. Boards that tell by themselves that they are busy need no block. */
  protected block(isOn: boolean): void {
    ActivityModule.Ins.dispatchEvent(ActivityModuleEventType.BLOCkVIEW, isOn, this.meanwhile);
  }

  private answer(turn: Turn, reply: ActivityReply): void {
    turn.reply = reply;
    // A play may end at once, and the next step follows.
    ActivityModule.Ins.keepRecord(turn.code, reply);
    const end = () => {
      if (this.turn === turn) this.endTurn();
    };
    this.guard = clock.after(LONGEST, end);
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
    clock.cancel(this.guard);
    this.block(false);
    this.onTurnEnd(reply);
    return reply;
  }
}
