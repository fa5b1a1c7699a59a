import { RegisterActConfig } from '#module/activity/ActivityConfig';
import { paidTurns } from '#module/activity/paidTurns';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { cardDecks } from '#rules/activities/cardDecks';
import { diceBoard } from '#rules/activities/diceBoard';
import { flowers } from '#rules/activities/flowers';
import { intimacy } from '#rules/activities/intimacy';
import { turntable } from '#rules/activities/turntable';
import { ActView343, ActView351View, ActView353, ActView355, LuckyTableView } from './views';

RegisterActConfig(Activity.Turntable, {
  view: LuckyTableView,
  ...paidTurns(Activity.Turntable, turntable, ([price]) => price),
});
RegisterActConfig(Activity.DiceBoard, {
  view: ActView343,
  ...paidTurns(Activity.DiceBoard, diceBoard, ([, price]) => price),
});
RegisterActConfig(Activity.ValentineSendFlowers, {
  view: ActView351View,
  ...paidTurns(Activity.ValentineSendFlowers, flowers, ([flower]) => flower),
});
RegisterActConfig(Activity.FlopGame, {
  view: ActView353,
  ...paidTurns(Activity.FlopGame, cardDecks, (decks) =>
    decks.flatMap(([, [price]]) => (price ? [price] : [])),
  ),
});
RegisterActConfig(Activity.IWD_IntimacyGift, { view: ActView355, rule: intimacy });
