import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { StoryMgr } from '#module/story/StoryMgr';
import { number, type Vocabulary } from './conditions/arguments';
import { finders } from './conditions/finders';
import { tests } from './conditions/tests';
import type { ExpressionParser } from './ExpressionParser';

/** What the words need of the tutorial itself. */
interface Guide {
  readonly serverGuideInfo: Readonly<Record<string, unknown>>;
  setGuideInfo(flowId: number): void;
  isAdventureEventTiggered(id: number): boolean;
}

const added: Record<string, Vocabulary[string]> = {};

/** Lets lessons name what only a feature knows: `addGuideWords({ hasGuild: () => GuildModule.Ins.isJoinGuild })`. */
export function addGuideWords(words: Vocabulary): void {
  Object.assign(added, words);
}

const actions: Vocabulary = {
  openView: ([view, data]) => {
    if (view) UIMgr.Ins.open(String(view), UILayerType.View, data);
    else UIMgr.Ins.logError('openView找不到界面-->', view);
  },
  playStory: ([story]) => StoryMgr.Ins.playStory(number(story)),
};

/** Teaches a parser all the words in which the tutorial is written. */
export function guideConditionsRegiste(parser: ExpressionParser, guide: Guide): void {
  const own: Vocabulary = {
    isGuideRecorded: ([flow]) => guide.serverGuideInfo[String(number(flow))] === 1,
    isAdventureEventTiggered: ([event]) => guide.isAdventureEventTiggered(number(event)),
    setGuideRecorded: ([flow]) => guide.setGuideInfo(number(flow)),
  };
  for (const [name, fn] of Object.entries({ ...finders, ...tests, ...own, ...actions, ...added })) {
    parser.addFunction(name, fn);
  }
}
