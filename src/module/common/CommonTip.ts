import type { Triple } from '#config/column/columns';
import type { BTN_COLOR } from '#core/constant/ClientEnum';

/** The buttons of a confirmation dialog. */
export enum Answer {
  Cancel = 0,
  Confirm = 1,
  WatchAd = 3,
}

interface TipButton {
  text: string;
  color: BTN_COLOR;
}

/** Content of a confirmation dialog. Without `commonTips` it asks whether to pay the first of the costs. */
export interface CommonTip {
  commonTips?: string | { text: string; style?: { size?: number; textColor?: string } }[];
  /** Empty for what is free today. A dialog with a cost closes at midnight. */
  cost?: string | readonly Triple[];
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
  /** The activity that asks. The dialog closes when it ends. */
  activityCode?: number;
  /** Only the buttons close the dialog. */
  clickBtnClose?: boolean;
  /** Called if the player agrees. */
  onConfirm?: () => void;
  /** Called with any answer. */
  clickCB?: (answer: { type: Answer }) => void;
}
