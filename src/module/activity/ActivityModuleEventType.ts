import type { GetCommonRewardR_Activity_S2C } from '#proxy/proto/ActivityProto';

export enum ActivityModuleEventType {
  DATA_UPDATE = 2,
  ON_OPE_CB = 3,
}

/** What a claim or an operation asks; `jsonArgs` is in a form of each activity's own. */
export interface ActivityArgs {
  code?: number;
  jsonArgs?: string;
}

export interface ActivityEvents {
  [ActivityModuleEventType.DATA_UPDATE]: [code: number, before: unknown];
  /** Whoever asked knows its reply by the first record. One that comes too late has none. */
  [ActivityModuleEventType.ON_OPE_CB]: [
    asked: readonly ActivityArgs[],
    reply: Pick<GetCommonRewardR_Activity_S2C, 'clientReward' | 'clientCost'>,
  ];
}
