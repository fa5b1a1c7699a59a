import type { BTN_COLOR } from '#core/constant/ClientEnum';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';

interface TipButton {
  text: string;
  color: BTN_COLOR;
}

/** Content of a confirmation dialog. Without `commonTips` it asks whether to pay the first of the costs. */
export interface CommonTip {
  commonTips?: string | { text: string; style?: { size?: number; textColor?: string } }[];
  cost?: string | readonly EntityTriple[];
  /** Text before the cost; `costTips` stands after it. */
  customTips?: string;
  costTips?: string;
  /** Asks whether to "spend" instead of "use up" the cost. */
  reset?: boolean;
  /** A second line. */
  commonTips2?: string;
  titleLb?: string;
  btnStyle?: { confirm?: TipButton; cancel?: TipButton };
  noOKBtn?: boolean;
  noCancelBtn?: boolean;
  /** A third button for an advert. `endTime`: server time in seconds from which it can be watched again. */
  adConfig?: { btn_lb: string; endTime: number };
  /** With a `source`, the dialog offers "don't ask again today". */
  cb?: boolean;
  source?: string;
  /** Only the buttons close the dialog. */
  clickBtnClose?: boolean;
  /** 0: cancel, 1: confirm, 3: watch an advert. */
  clickCB?: (answer: { type: number }) => void;
}
