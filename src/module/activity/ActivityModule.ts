import { BaseModule } from '#framework/runtime/BaseModule';
import { single } from '#framework/runtime/single';
import type { ActivityEvents } from './ActivityModuleEventType';

/** What the server tells of an activity. */
export interface ActivityInfo {
  readonly code: number;
  readonly config: readonly unknown[];
}

/** The activities. None runs yet, so whatever leads to one stays away. */
export class ActivityModule extends BaseModule<ActivityEvents> {
  static get Ins(): ActivityModule {
    return single(ActivityModule);
  }

  isOpen(_code: number): boolean {
    return false;
  }

  getInfo(_code: number): ActivityInfo | undefined {
    return undefined;
  }

  getData<T>(_code: number): T | undefined {
    return undefined;
  }

  /** Whether an activity's screen is open now. */
  isViewHasOpen(_code: number): boolean {
    return false;
  }

  openViewByCode(_code: number): void {}
}
