import { readJson } from '#framework/runtime/readJson';
import * as TestProto from '#proxy/proto/TestProto';
import { demand, ErrorCode, Refusal } from '../ErrorCode';
import { type Amount, give } from '../game/entities';
import { handlers } from '../game/handlers';

/** Commands for trying the game out. Whoever starts the server may open them; players never get anything this way. */
export const testCommands = { isOpen: false };

function readAmounts(extra: string): Amount[] {
  try {
    const amounts = readJson<Amount[]>(readJson<{ rewards?: string }>(extra).rewards);
    const isWhole = amounts.every((amount) => amount.length === 3 && amount.every(Number.isSafeInteger));
    if (isWhole && amounts.every(([, , num]) => num > 0)) return amounts;
  } catch {}
  throw new Refusal(ErrorCode.BadRequest);
}

export default handlers(TestProto, {
  MakeTestOper(player, { cmd, extra }) {
    demand(testCommands.isOpen && cmd === 'AddRewards');
    return { clientReward: give(player, readAmounts(extra)) };
  },
});
