import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityLO } from '#framework/service/entity/EntityTypes';
import { RewardList } from '#framework/service/entity/RewardList';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import type {
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SClientRewardPreview_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { Listener } from '#runtime/Listener';
import { PoolMgr } from '#runtime/PoolMgr';
import { single } from '#runtime/single';
import { CommonRewardPreviewView, CommonRewardView } from '../views';
import { type BaseEntityParser, tellStore } from './parser/BaseEntityParser';
import { parserClasses } from './parser/RegisterEntityParser';
import { ServerCostList } from './ServerCostList';
import { ServerRewardList } from './ServerRewardList';

type Reward = SClientReward_GameDef_S2C;
type Cost = SClientCost_GameDef_S2C;

/** Named alike in rewards and costs. */
const amounts = [
  ['money', EntityType.EEntityTypeMoney],
  ['exp', EntityType.EEntityTypeExp],
  ['items', EntityType.EEntityTypeItem],
] as const;
const pieces = [
  ['equips', EntityType.EEntityTypeEquip],
  ['heroArtifacts', EntityType.EEntityTypeHeroArtifact],
  ['runes', EntityType.EEntityTypeRune],
  ['magicals', EntityType.EEntityTypeMagical],
  ['heroDermas', EntityType.EEntityTypeDerma],
  ['summonerDermas', EntityType.EEntityTypeSummonerDerma],
] as const;

/** The lists of a reward in the order in which they show, and the kind that each holds. */
const rewardLists = [
  ...amounts,
  ['heros', EntityType.EEntityTypeHero],
  ...pieces,
  ['fishes', EntityType.EEntityTypeFish],
] as const satisfies readonly (readonly [keyof Reward, EntityType])[];

const costLists = [
  ...amounts,
  ['heroUuids', EntityType.EEntityTypeHero],
  ...pieces,
  ['fisheUuids', EntityType.EEntityTypeFish],
] as const satisfies readonly (readonly [keyof Cost, EntityType])[];

/** How items and experience say in their rows that they are shown. With any other value they open the reward screen. */
enum ShowType {
  Passing = 1,
  WithOthers = 2,
}

/** How the reward screen looks for this reward. */
export interface RewardOptions {
  /** A second section: its words, and what it lists. */
  rewardTip?: string;
  entityListShow?: RewardList;
  /** In place of the layer `View`. */
  specialLayer?: UILayerType;
}

/** A reward on its way to the stores. */
export interface HeldReward {
  give(): void;
  drop(): void;
}

/** Which rewards the reward screen shows, and which are told in passing. */
export interface SplitRewards {
  readonly showOnView: RewardList;
  readonly showOnViewParserIndexList: number[];
  readonly showOnPop: RewardList;
  readonly showOnPopParserIndexList: number[];
}

/**
 * Brings what replies give and take to the stores, each thing once. Small rewards are told in passing; the others wait
 * in the reward screen and reach their stores when it closes.
 */
export class EntityDataParser extends Listener {
  static get Ins(): EntityDataParser {
    return single(EntityDataParser);
  }

  /** What was handed to the reward screen. */
  private readonly onScreen = new Set<ServerRewardList>();

  constructor() {
    super();
    // The screen gives what it has shown. What it never got to show, as when its files didn't load, is left to us.
    UIMgr.Ins.addListener(UIEventType.Close, (_, [name]) => {
      if (name === CommonRewardView.name) this.giveWaiting();
    });
    // Also what a feature shows by itself, from the moment on at which it asks for the screen.
    CommonRewardView.onAsked = ({ serverReward }) => {
      if (serverReward) this.onScreen.add(serverReward);
    };
    // What the server tells after a new login holds all that was given until then.
    for (const reply of ['LoginGameR', 'GetLoginGameCommonInfoR'] as const) {
      LoginGameProxy.Ins.listen(reply, () => this.giveWaiting());
    }
  }

  /** What a reply gives, for screens that only want to show it. */
  getRewardFromSClientReward(reward: Reward | undefined): ServerRewardList | undefined {
    return reward && this.read(reward, PoolMgr.impl(ServerRewardList));
  }

  getCostFromSClientCost(cost: Cost | undefined): ServerCostList | undefined {
    if (!cost) return undefined;
    const list = PoolMgr.impl(ServerCostList);
    for (const [field, type] of costLists) this.parseGetCostList(type, cost[field], list);
    return list.parsers.length ? list : undefined;
  }

  /**
   * Takes the cost, then gives the reward: one, or those of several replies. With `show` off nothing is shown, with
   * `apply` off it is only shown.
   */
  handleClientRewardAndCost(
    reward: Reward | Iterable<Reward> | undefined,
    cost?: Cost,
    show = true,
    apply = true,
    options: RewardOptions = {},
  ): void {
    const costs = this.getCostFromSClientCost(cost);
    if (costs) {
      costs.handleClientCost();
      putBack(costs);
    }
    if (!reward) return;
    const rewards = PoolMgr.impl(ServerRewardList);
    for (const each of Symbol.iterator in reward ? reward : [reward]) this.read(each, rewards);
    if (show) {
      this.show(rewards, apply, options);
      // The screen needs what stood in it.
      PoolMgr.recover(rewards);
    } else {
      if (apply) rewards.handleClientReward();
      putBack(rewards);
    }
  }

  /** Shows what an action would give back, and answers all of it. */
  handleClientRewardPreviewAndCost(
    preview: SClientRewardPreview_GameDef_S2C | undefined,
    _cost?: Cost,
    show = true,
  ): RewardList | undefined {
    if (!preview) return undefined;
    const entities = preview.rewards.map(({ type, code, num }) => new EntityLO(type, code, num));
    const list = EntityDataLoader.Ins.getRewardList(entities);
    if (show) {
      const { showOnView: entityList } = this.processRewardList(list);
      UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList });
    }
    return list;
  }

  /** Parts what is told in passing from what the reward screen shows, each with its places in the list. */
  processRewardList(list: RewardList): SplitRewards {
    const split: SplitRewards = {
      showOnView: new RewardList(),
      showOnViewParserIndexList: [],
      showOnPop: new RewardList(),
      showOnPopParserIndexList: [],
    };
    for (const [index, entity] of [...list.entites].entries()) {
      const half = isSmall(entity) ? 'showOnPop' : 'showOnView';
      split[half].addEntity(entity);
      split[`${half}ParserIndexList`].push(index);
    }
    return split;
  }

  /** Adds a parser for each record. A kind that nobody keeps adds nothing. */
  parseGetRewardList(type: number, records: Iterable<object>, list: ServerRewardList): ServerRewardList {
    this.parse(type, records, (parser, record) => {
      parser.initByReward(record as object);
      list.addParser(parser);
    });
    return list;
  }

  parseGetCostList(type: number, records: Iterable<unknown>, list: ServerCostList): ServerCostList {
    this.parse(type, records, (parser, record) => {
      parser.initByCost(record);
      list.addParser(parser);
    });
    return list;
  }

  /** To be called before the stores are filled anew: the server's stock holds these rewards too. */
  giveWaiting(): void {
    for (const list of this.onScreen) list.handleClientReward();
    this.onScreen.clear();
  }

  /**
   * For a reward that something else than the reward screen presents first. If the server tells its whole stock before
   * it is given, it isn't added again.
   */
  holdBack(reward: Reward): HeldReward {
    const list = this.read(reward, new ServerRewardList());
    const drop = () => this.onScreen.delete(list);
    this.onScreen.add(list);
    return {
      drop,
      give: () => {
        drop();
        list.handleClientReward();
      },
    };
  }

  /**
   * To be called by a store that has taken the server's own stock of a kind, or of one thing: rewards of it that
   * still wait are in there, and must not be added again.
   */
  settle(type: number, code?: number): void {
    for (const list of this.onScreen) list.settle(type, code);
  }

  private read(reward: Reward, list: ServerRewardList): ServerRewardList {
    for (const [field, type] of rewardLists) this.parseGetRewardList(type, reward[field], list);
    return list;
  }

  private parse(
    type: number,
    records: Iterable<unknown> = [],
    add: (parser: BaseEntityParser, record: unknown) => void,
  ): void {
    const Parser = parserClasses.get(type);
    if (Parser) for (const record of records) add(PoolMgr.impl(Parser) as BaseEntityParser, record);
  }

  private show(rewards: ServerRewardList, apply: boolean, options: RewardOptions): void {
    const serverReward = new ServerRewardList();
    const small: BaseEntityDataLoader[] = [];
    const opens = rewards.parsers.some(({ loader }) => loader && !isSmall(loader) && !joinsOthers(loader));
    for (const parser of [...rewards.nameless, ...rewards.parsers]) {
      const { loader } = parser;
      if (loader && opens && !isSmall(loader)) {
        serverReward.addParser(parser);
        continue;
      }
      if (loader) small.push(loader);
      else this.logWarning('找不到配置', parser.entity);
      if (apply) tellStore(parser, 'handleClientReward');
    }
    if (serverReward.length) this.openScreen(serverReward, apply, options);
    // They find their place above its title.
    for (const loader of small) PopMgr.Ins.addRewardMsg(loader);
  }

  private openScreen(serverReward: ServerRewardList, apply: boolean, options: RewardOptions): void {
    const { rewardTip, entityListShow, specialLayer = UILayerType.View } = options;
    const data = { entityList: serverReward.rewardList, rewardTip, entityListShow };
    UIMgr.Ins.open(CommonRewardView, specialLayer, apply ? { ...data, serverReward } : data);
    if (!UIMgr.Ins.isOpen(CommonRewardView)) this.giveWaiting();
  }
}

/** Told in passing, and given at once. */
const isSmall = (entity: BaseEntityDataLoader): boolean => showTypeOf(entity) === ShowType.Passing;

/** Presented where the reward screen opens for something else; alone it is told in passing. */
const joinsOthers = (entity: BaseEntityDataLoader): boolean => showTypeOf(entity) === ShowType.WithOthers;

function showTypeOf({ type, config }: BaseEntityDataLoader): number {
  if (type !== EntityType.EEntityTypeExp && type !== EntityType.EEntityTypeItem) return 0;
  return Number((config as { showType?: string }).showType);
}

/** Whoever reads a list to show it keeps it; these are ours alone. */
function putBack(list: ServerRewardList | ServerCostList): void {
  for (const parser of list.parsers) PoolMgr.recover(parser);
  if (list instanceof ServerRewardList) for (const parser of list.nameless) PoolMgr.recover(parser);
  PoolMgr.recover(list);
}
