import type { BTN_COLOR } from '#core/constant/ClientEnum';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';

interface TipButton {
  text: string;
  color: BTN_COLOR;
}

/** A question to the player. Without `commonTips` it asks for the first of the costs. */
export interface CommonTip {
  commonTips?: string | { text: string; style?: { size?: number; textColor?: string } }[];
  cost?: string | readonly EntityTriple[];
  /** The words before and after the cost. */
  customTips?: string;
  costTips?: string;
  /** "Spend" in place of "use up". */
  reset?: boolean;
  /** A second line. */
  commonTips2?: string;
  titleLb?: string;
  btnStyle?: { confirm?: TipButton; cancel?: TipButton };
  noOKBtn?: boolean;
  noCancelBtn?: boolean;
  /** A third button for an advert, and when it may be watched again: server time in seconds. */
  adConfig?: { btn_lb: string; endTime: number };
  /** With a source the player may ask not to be asked again today. */
  cb?: boolean;
  source?: string;
  /** Only its buttons close it. */
  clickBtnClose?: boolean;
  /** 0: cancel, 1: confirm, 3: watch an advert. */
  clickCB?: (answer: { type: number }) => void;
}
