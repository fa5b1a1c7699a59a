import { loseAnswers } from './loseAnswers';

loseAnswers([['lost', { drop: 0.15 }, 2]], { share: 4 });
