import type { Feature } from '#proxy/proto/CommonProto';

/** Colours of the lines on an entrance. */
export enum TipColor {
  YellowTip1 = 0xe9d39d,
  /** Light enough to be read on the dark plate. */
  Gray = 0xc4c4c4,
  Blue = 0x3ff6cd,
}

/** Current state and texts of an entrance. */
export interface EntranceOpenInfo {
  isOpen: boolean;
  /** Whether it can be entered although it looks closed. */
  isForceOpen?: boolean;
  /** First line, unless it shows a countdown. */
  tip1?: string;
  tip1Color?: TipColor;
  tip2?: string;
  tip2Color?: TipColor;
  /** Text before the countdown in the first line. */
  nextStageDtPR?: string;
  /** Seconds of the countdown in the first line. */
  nextStageDt?: number;
  /** Text before the countdown in the second line. */
  tipsPreStr?: string;
  /** Seconds of the countdown in the second line. */
  tips2Dt?: number;
  /** Shows the second line although the entrance looks closed. */
  forceShowTips2?: boolean;
}

/** A challenge mode on the entrance page. */
export interface EntranceConfigInterface {
  readonly playName: string;
  readonly moduleId: Feature;
  readonly bg: string;
  readonly noticeType: number;
  /** The battle types that it starts. */
  readonly battleType: number | readonly number[];
  readonly unlockTip: string;
  /** Position on the page; 1 comes first. */
  readonly priority: number;
  /** Called at each redraw and each tap. */
  readonly getOpenInfo: () => EntranceOpenInfo;
  readonly clickFun: () => void;
  /** Whether the distribution channel hides the entrance. */
  readonly isBlock: () => boolean;
}
