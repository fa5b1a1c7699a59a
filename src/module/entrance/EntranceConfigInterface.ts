import type { Feature } from '#proxy/proto/CommonProto';

/** Colours of the lines on an entrance. */
export enum TipColor {
  YellowTip1 = 0xe9d39d,
  /** Light enough to be read on the dark plate. */
  Gray = 0xc4c4c4,
  Blue = 0x3ff6cd,
}

/** What an entrance shows now. */
export interface EntranceOpenInfo {
  isOpen: boolean;
  /** It can be entered although it looks closed. */
  isForceOpen?: boolean;
  /** The first line, while it has no count-down. */
  tip1?: string;
  tip1Color?: TipColor;
  tip2?: string;
  tip2Color?: TipColor;
  /** The first line's count-down: the words before it, and its seconds. */
  nextStageDtPR?: string;
  nextStageDt?: number;
  /** The second line's. */
  tipsPreStr?: string;
  tips2Dt?: number;
  /** The second line shows although it looks closed. */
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
  /** 1 comes first. */
  readonly priority: number;
  /** What it says besides, once its feature is open. */
  readonly news?: () => Partial<EntranceOpenInfo>;
  /** Asked at each drawing and each tap. */
  readonly getOpenInfo: () => EntranceOpenInfo;
  readonly clickFun: () => void;
  /** The channel leaves it off the page. */
  readonly isBlock: () => boolean;
}
