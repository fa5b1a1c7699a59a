import { ActivityImgLO } from '#config/table/activities';
import type { ViewRef } from '#framework/view/viewRef';
import type { ActivityRule } from '#rules/activities/activityRule';
import { single } from '#runtime/single';
import type { ActivityOpenData } from './base/ActivityOpenData';

export type { ActivityOpenData };

/** Content of the entrance window's resource bar. `showAdd`: a plus button leads to ways to get more. */
export interface EntranceBar {
  readonly data: readonly (readonly [type: number, code: number, showAdd: boolean])[];
  readonly gap: number;
}

/** Hooks of an activity. Each gets the activity's code, because one registration may serve several activities. */
export interface ActModuleInfo {
  /** An additional condition for the activity to be open. */
  isOpen?(code: number): boolean;
  /** Replaces the activity's end time, in server seconds; 0: no end. */
  getEndDt?(code: number): number;
  /** Whether the red dot shows. By default it does while the rule finds something to claim. */
  noticeFunc?(code: number): boolean;
  /** Returns the data to store. `before` is undefined for the first data after a login, a reconnect or midnight. */
  onDataUpdate?(code: number, before: unknown, data: unknown): unknown;
  /** Called when the data are stored, before screens are told. */
  afterDataUpdate?(code: number, data: unknown): void;
  /** Called on a new day and after a reconnect, before the activity's records load anew. */
  onPassDay?(code: number): void;
}

/** What a feature registers for its activity. */
export interface ActRegistration {
  readonly code: number;
  /** The activity of which this one is another edition. */
  readonly typeCode?: number;
  readonly view?: ViewRef<unknown>;
  /** The activity whose page shows this one, too. That page is opened with this activity's code as `tab`. */
  readonly host?: number;
  /** Red dot of the activity's own tab, for an activity whose page has tabs for others as well. */
  readonly tabDot?: number;
  /** Reads the activity's records, and finds what can be claimed. */
  readonly rule?: ActivityRule<never, never>;
  readonly moduleInfo?: ActModuleInfo;
  /** Content of the entrance window's resource bar while the activity shows; by default diamonds and gold. */
  setActentranceTopProp?(code: number): EntranceBar | undefined;
  /** Links further red dots to the activity's own. */
  setNoticeTree?(code: number): void;
}

/** Row of the data table with an activity's icon, title and entrance. */
export type ActivityImg = Pick<
  ActivityImgLO,
  'id' | 'img_icon' | 'img_title' | 'priority' | 'inList' | 'entrance' | 'des_title'
>;

/** Registrations and pictures of all activities, by code. */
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

  /** Returns the registration of the activity, or of the one whose edition it is. */
  getConfig(code: number): ActRegistration | undefined {
    return this.registered.get(code) ?? this.registered.get(this.types.get(code) ?? 0);
  }

  /** Notes that `code` is an edition of the activity `typeCode`, and uses its registration. */
  addTypeCode(code: number, typeCode: number): void {
    this.types.set(code, typeCode);
  }

  /** Pictures sent by the server take precedence over the data table. */
  getActivityImg(code: number): ActivityImg | undefined {
    return this.images.get(code) ?? ActivityImgLO.get(code);
  }

  addActivityImg(id: number, record: ActivityImg): void {
    this.images.set(id, record);
  }
}

/**
 * Registers an activity. Called in the `index.ts` of its feature:
 * `RegisterActConfig(ActivityType.DailyLogin, { view: ActView68, rule: loginDays });`
 */
export function RegisterActConfig<C, D>(
  code: number,
  entry: Omit<ActRegistration, 'code' | 'rule'> & { readonly rule?: ActivityRule<C, D> } = {},
): void {
  ActivityConfig.Ins.register({ ...entry, code } as ActRegistration);
}
