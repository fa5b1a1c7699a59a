import { loseAnswers } from './loseAnswers';

loseAnswers([['doubled and late', { duplicate: 0.3, delay: 0.03, split: 0.1 }, 1]], { share: 4 });
