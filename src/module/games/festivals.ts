import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';

/** A button of a festival's screen, and the activity that it opens. */
export interface FestivalWay {
  readonly button: string;
  readonly code: number;
  /** Without the activity's red dot. */
  readonly isQuiet?: boolean;
  /** It only shows while the activity runs. */
  readonly comesAndGoes?: boolean;
}

export const lanternWays: readonly FestivalWay[] = [
  { button: 'btn_19', code: Activity.LanternPray, isQuiet: true },
  { button: 'btn_20', code: Activity.LanternDailyCommonTask },
  { button: 'btn_7006', code: Activity.LanternTimeLimitGift },
  { button: 'btn_18', code: Activity.TangYuanEating },
  { button: 'btn_17', code: Activity.Activity6017 },
  { button: 'btn_7010', code: Activity.LanternCommonTask },
  { button: 'btn_1016', code: Activity.LanternNewRole, isQuiet: true, comesAndGoes: true },
  { button: 'btn_43', code: Activity.LanternFestivalEnvoy },
  { button: 'btn_68', code: Activity.LanternDailyLogin },
];

export const moonWays: readonly FestivalWay[] = [
  { button: 'btn_19', code: Activity.CutDownTrees, isQuiet: true },
  { button: 'btn_20', code: Activity.DailyCommonTask },
  { button: 'btn_18', code: Activity.MoonCakeEating },
  { button: 'btn_17', code: Activity.FairyFlying },
  { button: 'btn_1016', code: Activity.NewRole1016, isQuiet: true, comesAndGoes: true },
  { button: 'btn_68', code: Activity.DailyLogin },
];
