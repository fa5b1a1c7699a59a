import { FishLO } from '#config/table/fishing';
import { FISH_TYPE_NAME } from '#core/constant/texts';
import { FishingOutcome } from '#proxy/proto/FishingProto';
import { centimetres } from './fishWords';

/** Details of a cast that the server sends to testers. */
export interface CastFacts {
  readonly fishCode: number;
  readonly costTime: number;
  readonly fishingResult: FishingOutcome;
  readonly triggerFishType?: number;
  readonly triggerModel?: boolean;
  readonly luckValue?: number;
  readonly size?: number;
  readonly strength?: number;
  readonly activity?: number;
  readonly escapePercent?: number;
  readonly focus?: number;
  readonly reaction?: number;
  readonly escapeValue?: number;
}

export interface DebugLine {
  labelString: string;
  labelTxtColor: string;
}

const colors = {
  [FishingOutcome.Success]: '#00ff00',
  [FishingOutcome.Break]: '#ff0000',
  [FishingOutcome.Escape]: '#ffff00',
};

/** A cast as one line of the testers' list. Its texts aren't translated, as players never see them. */
export function debugLine(facts: CastFacts): DebugLine {
  const { fishCode, fishingResult: result, triggerFishType, triggerModel } = facts;
  const fish = FishLO.get(fishCode);
  const trigger = triggerFishType
    ? `触发${FISH_TYPE_NAME[triggerFishType] ?? ''}${triggerModel ? '猎手' : '克星'}`
    : '没有触发任何猎手和克星';
  const words = [trigger, fish?.name ?? fishCode, FISH_TYPE_NAME[fish?.type ?? 0] ?? '', ...outcome(facts)];
  return { labelString: words.join(','), labelTxtColor: colors[result] };
}

function outcome(facts: CastFacts): string[] {
  const time = `耗时:${facts.costTime}`;
  switch (facts.fishingResult) {
    case FishingOutcome.Success:
      return ['成功', time, `幸运值:${facts.luckValue}`, `长度${centimetres(facts.size ?? 0)}`];
    case FishingOutcome.Break:
      return ['断线', time, `强度:${facts.strength}`, `活力:${facts.activity}`];
    default:
      return [
        ...['逃跑', time, `逃跑率:${100 * (facts.escapePercent ?? 0)}%`],
        ...[`专注:${facts.focus}`, `反应:${facts.reaction}`, `逃跑差值:${facts.escapeValue}`],
      ];
  }
}
