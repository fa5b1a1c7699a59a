import { battleSlot } from '../../../battle/field';
import { backdrop, fill, group, screen, stepsAside } from '../../../component';
import { playerCard, purse } from '../../home/header';
import { shelf, testers } from '../../home/shelf';
import { offers } from '../../home/sides';
import { wayAhead } from '../../home/way';

/** The home screen: the battle of the adventure, and all else in the sky above it or on the shelf below it. */
export default screen('hangupView', [
  backdrop('meadow', -40, [1600, 2000]),
  // As high as the window, also where there is a notch.
  group('field', fill(), [battleSlot()]),
  ...[wayAhead(), playerCard(), ...purse(), offers(), shelf()].map(stepsAside),
  testers(),
]);
