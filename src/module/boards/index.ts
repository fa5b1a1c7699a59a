import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { paidTurns } from '#module/activity/paidTurns';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { cardDecks } from '#rules/activities/cardDecks';
import { diceBoard, RING_DICE } from '#rules/activities/diceBoard';
import { flowers } from '#rules/activities/flowers';
import { intimacy } from '#rules/activities/intimacy';
import { turntable } from '#rules/activities/turntable';
import { ActView343, ActView351View, ActView353, ActView355, LuckyTableView } from './views';

RegisterActConfig(ActivityType.Turntable, {
  view: LuckyTableView,
  ...paidTurns(ActivityType.Turntable, turntable, ({ price }) => price),
});
for (const code of [ActivityType.DiceBoard, RING_DICE]) {
  RegisterActConfig(code, { view: ActView343, ...paidTurns(code, diceBoard, ({ price }) => price) });
}
RegisterActConfig(ActivityType.ValentineSendFlowers, {
  view: ActView351View,
  ...paidTurns(ActivityType.ValentineSendFlowers, flowers, ({ flower }) => flower),
});
RegisterActConfig(ActivityType.FlopGame, {
  view: ActView353,
  ...paidTurns(ActivityType.FlopGame, cardDecks, (decks) => decks.flatMap(({ price }) => price.slice(0, 1))),
});
RegisterActConfig(ActivityType.IWD_IntimacyGift, { view: ActView355, rule: intimacy });
