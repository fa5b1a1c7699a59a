import { ActivityImgLO } from '#config/table/activities';
import type { ViewRef } from '#framework/view/viewRef';
import type { ActivityRule } from '#rules/activities/activityRule';
import { single } from '#runtime/single';
import type { ActivityOpenData } from './base/ActivityOpenData';

export type { ActivityOpenData };

/** What an entrance window's resource bar shows: kind, code, and whether a plus leads to more. */
export interface EntranceBar {
  readonly data: readonly (readonly [type: number, code: number, showAdd: boolean])[];
  readonly gap: number;
}

/** Hooks of an activity. Each is told its code, as one registration may serve several. */
export interface ActModuleInfo {
  /** A further test of whether it is open. */
  isOpen?(code: number): boolean;
  /** The end that is shown in place of its own, in server seconds; 0: none. */
  getEndDt?(code: number): number;
  /** The test of its red dot, in place of the rule's. */
  noticeFunc?(code: number): boolean;
  /** Answers the data to keep. The first data after a login or a new day have none before them. */
  onDataUpdate?(code: number, before: unknown, data: unknown): unknown;
  /** The data are stored, and nobody else has heard of them yet. */
  afterDataUpdate?(code: number, data: unknown): void;
  /** A new day: its records are about to go. */
  onPassDay?(code: number): void;
}

/** How the game knows an activity. */
export interface ActRegistration {
  readonly code: number;
  /** The activity that it stands for. */
  readonly typeCode?: number;
  readonly view?: ViewRef<unknown>;
  /** The activity on whose page this one shows. It is opened with `tab`: this one's code. */
  readonly host?: number;
  /** How its records are read, and what is ready: that lights its red dot, too. */
  readonly rule?: ActivityRule<never, never>;
  readonly moduleInfo?: ActModuleInfo;
  /** What the entrance's resource bar shows with it; else diamonds and gold. */
  setActentranceTopProp?(): EntranceBar | undefined;
  /** Hangs further red dots under the activity's own. */
  setNoticeTree?(code: number): void;
}

/** Picture and words of an activity at its entrance. */
export type ActivityImg = Pick<
  ActivityImgLO,
  'id' | 'img_icon' | 'img_title' | 'priority' | 'inList' | 'entrance' | 'des_title'
>;

/** All activities that the game knows, by their codes. */
export class ActivityConfig {
  static get Ins(): ActivityConfig {
    return single(ActivityConfig);
  }

  private readonly registered = new Map<number, ActRegistration>();
  private readonly types = new Map<number, number>();
  private readonly images = new Map<number, ActivityImg>();

  register(entry: ActRegistration): void {
    this.registered.set(entry.code, entry);
  }

  /** That of the code, or of the activity whose edition it is. */
  getConfig(code: number): ActRegistration | undefined {
    return this.registered.get(code) ?? this.registered.get(this.types.get(code) ?? 0);
  }

  /** The server runs an activity of this type under a code of its own. */
  addTypeCode(code: number, typeCode: number): void {
    this.types.set(code, typeCode);
  }

  /** What the server has sent wins over the data table. */
  getActivityImg(code: number): ActivityImg | undefined {
    return this.images.get(code) ?? ActivityImgLO.get(code);
  }

  addActivityImg(id: number, record: ActivityImg): void {
    this.images.set(id, record);
  }
}

/**
 * Makes an activity known, in the `index.ts` of its family:
 * `RegisterActConfig(ActivityType.DailyLogin, { view: ActView68, rule: loginDays });`
 */
export function RegisterActConfig<C, D>(
  code: number,
  entry: Omit<ActRegistration, 'code' | 'rule'> & { readonly rule?: ActivityRule<C, D> } = {},
): void {
  ActivityConfig.Ins.register({ ...entry, code } as ActRegistration);
}
