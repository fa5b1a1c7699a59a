import { it } from 'vitest';
import { tapWhileAnswersAreLost } from './lostAnswers';

it('x', async () => {
  await tapWhileAnswersAreLost(JSON.parse(process.env.RATES ?? '{}'), Number(process.env.SEED ?? 1));
});
