import { loseAnswers, type Rates } from './loseAnswers';

const rates: Rates = { drop: 0.1, duplicate: 0.1, delay: 0.03, split: 0.1, close: 0.003 };

loseAnswers(
  Array.from({ length: 10 }, (_, seed) => [`lost, doubled, late and cut off (${seed})`, rates, seed]),
  { equal: 2 },
);
