import { samples } from '#framework/view/samples';
import { noteSeen, unseenResult } from './seenResults';
import * as views from './views';

export default samples(views, {
  // Without the last round's result over it.
  GuildWarMain2View: () => {
    const unseen = unseenResult();
    if (unseen) noteSeen(unseen);
  },
});
