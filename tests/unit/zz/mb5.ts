/**
 * Times storing eight named properties on a new object, depending on what its prototypes already
 * hold and on how many separate functions do the storing. All variants use the same names in the
 * same order, so the differences come from the prototype chain and the place of the store.
 */
let sink:any; const N=2e6;
function t(name:string, f:()=>unknown){ for(let i=0;i<5e5;i++) sink=f(); const s=performance.now(); for(let i=0;i<N;i++) sink=f(); console.log(name.padEnd(44), ((performance.now()-s)*1e6/N).toFixed(1),'ns'); }
const names=['uuid','code','num','expiredDt','level','locked','stars2','name'];
const other=['a','b','c','d','e','f','g','h','i','j','k'];
function fill(o:any, ns:string[]){ for(let i=0;i<8;i++) o[ns[i]]=i; return o; }
/**
 * Runs `fill` on many shapes beforehand, so the first variant timed has no advantage from a store
 * that has seen only its own objects.
 */
class B{}; for(let i=0;i<1000;i++){ fill({}, other); fill(new Map(), names); fill([], names); fill(new B(), other); class Z{}; fill(new Z(), other); }
class M{}; class Q extends M{}; const P=Q.prototype;
t('2 protos, none', ()=>fill(Object.create(P),names));
/**
 * The defaults sit two steps above the instance. As they are writable data properties, a store
 * still creates an own property and leaves the prototype unchanged.
 */
class M2{}; for (const n of names) (M2.prototype as any)[n]=0; class Q2 extends M2{};
t('defaults on 2nd', ()=>fill(Object.create(Q2.prototype),names));
class M3{}; class Q3 extends M3{}; for (const n of names) (Q3.prototype as any)[n]=0;
t('defaults on 1st', ()=>fill(Object.create(Q3.prototype),names));
t('new Q3', ()=>fill(new Q3(),names));
const N0=Object.create(null);
t('null proto chain', ()=>fill(Object.create(N0),names));
/**
 * Eight closures made from one piece of source, each bound to its own name, to set against the
 * eight separately written functions below.
 */
const setters = names.map(n=>({n, s:(o:any,v:any)=>{o[n]=v}}));
function fillS(o:any){ for(let i=0;i<8;i++) setters[i].s(o,i); return o; }
t('closures', ()=>fillS(Object.create(P)));
const copies=[(o:any,n:string,v:any)=>{o[n]=v},(o:any,n:string,v:any)=>{o[n]=v},(o:any,n:string,v:any)=>{o[n]=v},(o:any,n:string,v:any)=>{o[n]=v},(o:any,n:string,v:any)=>{o[n]=v},(o:any,n:string,v:any)=>{o[n]=v},(o:any,n:string,v:any)=>{o[n]=v},(o:any,n:string,v:any)=>{o[n]=v}];
function fillC(o:any){ for(let i=0;i<8;i++) copies[i](o,names[i],i); return o; }
t('textual copies', ()=>fillC(Object.create(P)));
const tmpl=fill({},names);
t('Reflect.set', ()=>{const o=Object.create(P); for(let i=0;i<8;i++) Reflect.set(o,names[i],i); return o;});
