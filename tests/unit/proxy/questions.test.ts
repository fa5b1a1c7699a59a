import { expect, it } from 'vitest';
import { ProtoRegistry } from '#extension/socket/ProtoRegistry';
import { Protocol } from '#proxy/define/Protocol';
import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

const files = Object.values(import.meta.glob<object>('/src/proxy/proto/*Proto.ts', { eager: true }));
const payments: unknown[] = [SClientCost_GameDef_S2C, SClientReward_GameDef_S2C];

it('no request with costs or rewards in its reply counts as a question, whose lost reply does no harm', () => {
  const registry = new ProtoRegistry();
  const protocols = files.filter((file) => Object.keys(file).some((name) => name.endsWith('_C2S')));
  const messages = protocols.flatMap((file) => Protocol.of(file).messages);
  for (const { module, cmd, name, type } of messages) registry.register(module, cmd, name, type);
  const questions = messages.filter(({ module, cmd }) => registry.isQuestion(module, cmd));
  const answersOf = ({ module, cmd }: (typeof messages)[0]) =>
    messages.filter((other) => other.module === module && registry.isReplyTo(module, cmd, other.cmd));
  const questionsWithPayments = questions.filter((question) =>
    answersOf(question).some(({ type }) =>
      [...(type.getDefines() ?? [])].some(([, field]) => payments.includes(field.refCls)),
    ),
  );
  expect(questionsWithPayments).toEqual([]);
  expect(questions.length).toBeGreaterThan(100);
});
