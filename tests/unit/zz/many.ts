/*
 * Times how fast lists of six message types are decoded and encoded, next to a reference type that
 * `referenceType` derives from the same class. For each type, 100 messages filled from one seeded
 * random source are encoded once, and the same bytes then go to each decoder. One line per type
 * gives the byte count and the median microseconds of each candidate.
 */
import * as G from '#proxy/proto/GameDefProto';
import { message, repeated, optional } from '#framework/runtime/codec/wire/message';
import { BufferUtils } from '#framework/runtime/codec/wire/BufferUtils';
import { referenceType, seeded, fill } from '#tests/unit/framework/runtime/codec/wire/reference';
import { List } from '#framework/runtime/List';
import { Dictionary } from '#framework/runtime/Dictionary';
const decode = BufferUtils.decode.bind(BufferUtils) as any;
/**
 * Sorts the samples in place and takes the middle one, so single slow rounds hardly count: 1999
 * samples give index 999.
 */
function med(a:number[]){ return a.sort((x,y)=>x-y)[a.length>>1]; }
/**
 * Changes the message in place, going down into nested messages and lists, so that random extremes
 * become modest values: a bigint turns into 12345678, a negative number into 5. A dictionary keeps
 * its number of entries under keys from 101 on, which is why the keys are read before `clear()`.
 */
const small = (m: any): any => { for (const k of Object.keys(m)) { const v=m[k]; if (typeof v==='bigint') m[k]=12345678; else if (typeof v==='number'&&v<0) m[k]=5; else if (typeof v==='string') m[k]=v.slice(0,12); else if (v instanceof List) v.forEach((x:any,i)=>{ if (typeof x==='object') small(x); else if (typeof x==='bigint'||x<0) v[i]=7 as any; }); else if (v instanceof Dictionary) { const ks=v.getKeys(); v.clear(); ks.forEach((k2,i)=>v.add(101+i, 12345+i)); } else if (v&&typeof v==='object') small(v);} return m; };
class A extends message({ l: repeated(1, () => G.SReward_GameDef_S2C) }) {}
class B extends message({ l: repeated(1, () => G.HeroSkill_GameDef_S2C) }) {}
class C extends message({ l: repeated(1, () => G.BaseInfo_GameDef_S2C) }) {}
class D extends message({ l: repeated(1, () => G.SimpleHero_GameDef_S2C) }) {}
class E extends message({ l: repeated(1, () => G.Hero_GameDef_S2C) }) {}
class F extends message({ l: repeated(1, () => G.Team_GameDef_S2C) }) {}
const r=seeded(3);
for (const [T,I] of [[A,G.SReward_GameDef_S2C],[B,G.HeroSkill_GameDef_S2C],[C,G.BaseInfo_GameDef_S2C],[D,G.SimpleHero_GameDef_S2C],[E,G.Hero_GameDef_S2C],[F,G.Team_GameDef_S2C]] as any) {
  const m = new T(); for (let i=0;i<100;i++) m.l.add(small(fill(I as any, r, 2)));
  const R = referenceType(T); const bytes=BufferUtils.encode(m,T).finish(); const th=R.decode(bytes);
  const fs: [string, ()=>unknown][] = [['theirs',()=>R.decode(bytes)],['new',()=>{ try { return decode(T,bytes);} catch(e){return e} }],['old',()=>BufferUtils.decode(T,bytes)],['encTheirs',()=>R.encode(th).finish()],['encOurs',()=>BufferUtils.encode(m,T).finish()]];
  const ts: number[][] = fs.map(()=>[]);
  // Each round runs every candidate once, so a slow spell of the machine hits them alike. Rounds 0
  // to 1000 only warm up the engine and are not recorded.
  for (let i=0;i<3000;i++) fs.forEach(([,f],k)=>{ const s=performance.now(); f(); if(i>1000) ts[k].push((performance.now()-s)*1000); });
  console.log(I.name, bytes.length, fs.map(([n],k)=>n+' '+med(ts[k]).toFixed(1)).join('  '));
}
