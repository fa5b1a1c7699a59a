import { ActivityType } from '#proxy/proto/ActivityProto';

/** A button of a festival's screen, and the activity that it opens. */
export interface FestivalButton {
  /** Name of its node. */
  readonly button: string;
  readonly code: number;
  /** The button doesn't show the activity's red dot. */
  readonly isQuiet?: boolean;
  /** The button only shows while the activity runs. */
  readonly comesAndGoes?: boolean;
}

export const lanternButtons: readonly FestivalButton[] = [
  { button: 'btn_19', code: ActivityType.LanternPray, isQuiet: true },
  { button: 'btn_20', code: ActivityType.LanternDailyCommonTask },
  { button: 'btn_7006', code: ActivityType.LanternTimeLimitGift },
  { button: 'btn_18', code: ActivityType.TangYuanEating },
  { button: 'btn_17', code: ActivityType.Activity6017 },
  { button: 'btn_7010', code: ActivityType.LanternCommonTask },
  { button: 'btn_1016', code: ActivityType.LanternNewRole, isQuiet: true, comesAndGoes: true },
  { button: 'btn_43', code: ActivityType.LanternFestivalEnvoy },
  { button: 'btn_68', code: ActivityType.LanternDailyLogin },
];

export const moonButtons: readonly FestivalButton[] = [
  { button: 'btn_19', code: ActivityType.CutDownTrees, isQuiet: true },
  { button: 'btn_20', code: ActivityType.DailyCommonTask },
  { button: 'btn_18', code: ActivityType.MoonCakeEating },
  { button: 'btn_17', code: ActivityType.FairyFlying },
  { button: 'btn_1016', code: ActivityType.NewRole1016, isQuiet: true, comesAndGoes: true },
  { button: 'btn_68', code: ActivityType.DailyLogin },
  { button: 'btn_7006', code: ActivityType.TimeLimitGift7006 },
  { button: 'btn_28', code: ActivityType.FestivalExchangeShop },
];
