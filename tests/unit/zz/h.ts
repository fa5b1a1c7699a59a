import protobuf from 'protobufjs';
import * as G from '#proxy/proto/GameDefProto';
import { message, repeated, optional } from '#framework/runtime/codec/wire/message';
import { BufferUtils } from '#framework/runtime/codec/wire/BufferUtils';
import { referenceType } from '#tests/unit/framework/runtime/codec/wire/reference';
function med(a:number[]){ return a.sort((x,y)=>x-y)[a.length>>1]; }
class Item extends message({ uuid: optional(1,'string'), code: optional(2,'uint32'), num: optional(3,'uint64'), expiredDt: optional(4,'uint32'), level: optional(5,'int32'), locked: optional(6,'bool'), stars: repeated(7,'uint32'), name: optional(8,'string') }) {}
class B extends message({ l: repeated(1, () => G.HeroSkill_GameDef_S2C) }) {}
class D extends message({ l: repeated(1, () => G.SimpleHero_GameDef_S2C) }) {}
class A extends message({ l: repeated(1, () => G.SReward_GameDef_S2C) }) {}
class Bag extends message({ l: repeated(2, () => Item) }) {}
const L=(f:(i:number)=>any)=>({l:Array.from({length:100},(_,i)=>f(i))});
const cases: [string, any, any][] = [
 ['bag',Bag,L(i=>({ uuid: `3020${i}_177${i}`, code: 30200000 + i, num: i * 997, expiredDt: i % 3 ? 0 : 1780000000, level: i % 60, locked: i % 2 === 0, stars: [1, 2, i], name: i % 4 ? `hero ${i}` : '烈焰雄狮' }))],
 ['skill',B,L(i=>({code:i+1}))],
 ['simple',D,L(i=>({code:1000+i,level:i,pos:i%6+1,starLevel:5,battlePos:3,entityType:4,dermaCode:i}))],
 ['reward',A,L(i=>({type:3,code:30200000+i,num:i*1000,expiredDt:i%2?1780000000:0}))],
];
const out:string[]=[];
for (const [n,T,m] of cases) { const R=referenceType(T); const bytes=BufferUtils.encode(m,T).finish(); const th=R.decode(bytes); const us=BufferUtils.decode(T,bytes);
 const fs=[()=>R.decode(bytes),()=>BufferUtils.decode(T,bytes),()=>R.encode(th).finish(),()=>BufferUtils.encode(us as any,T).finish()]; const ts:number[][]=fs.map(()=>[]);
 for(let i=0;i<5000;i++){ for (let q=0;q<4;q++){ const k=i%2?q^1:q; const s=performance.now(); fs[k](); if(i>1000) ts[k].push((performance.now()-s)*1000);} }
 const [a,b,c,d]=ts.map(med); out.push(`${n} dec ${b.toFixed(1)}/${a.toFixed(1)}=${(b/a).toFixed(2)} enc ${d.toFixed(1)}/${c.toFixed(1)}=${(d/c).toFixed(2)}`); }
console.log(out.join(' | '));
