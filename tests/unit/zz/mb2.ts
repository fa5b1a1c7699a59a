/**
 * Measures ways to create an object and give it eight properties, as nanoseconds per call. The
 * variants run one after another while the module loads, and each result goes into `sink` so that
 * the engine can't drop the work as unused.
 */
let sink:any; const N=2e6;
/**
 * Half a million calls warm up before the clock starts. Milliseconds times 1e6 / N is nanoseconds
 * per call: 100 ms for 2e6 calls print as 50.0.
 */
function t(name:string, f:()=>unknown){ for(let i=0;i<5e5;i++) sink=f(); const s=performance.now(); for(let i=0;i<N;i++) sink=f(); console.log(name.padEnd(44), ((performance.now()-s)*1e6/N).toFixed(1),'ns'); }
const names=['uuid','code','num','expiredDt','level','locked','stars2','name'];
const other=['a','b','c','d','e','f','g','h','i','j','k'];
function fill(o:any, ns:string[]){ for(let i=0;i<8;i++) o[ns[i]]=i; return o; }
/**
 * Shows the store in `fill` many kinds of objects first, with a new class `Z` in each round, so
 * that it isn't specialised for one shape when the timings begin.
 */
class B{}; for(let i=0;i<1000;i++){ fill({}, other); fill(new Map(), names); fill([], names); fill(new B(), other); class Z{}; fill(new Z(), other); }
class Q{}; const P=Q.prototype;
t('Object.create', ()=>Object.create(P));
t('Object.create+8', ()=>fill(Object.create(P),names));
t('new Q', ()=>new Q());
t('new Q +8', ()=>fill(new Q(),names));
function F(this:any){}; 
const G:any=F; t('new F +8', ()=>fill(new G(),names));
class R8 { constructor(){ const v=this as any; v.a1=0;v.a2=0;v.a3=0;v.a4=0;v.a5=0;v.a6=0;v.a7=0;v.a8=0; } }
class S extends R8{ constructor(x?:any){ if(x) super(); else return Object.create(P); } }
const tmpl:any={}; for(const n of names) tmpl[n]=0;
t('clone', ()=>({...tmpl}));
t('clone+8', ()=>fill({...tmpl},names));
t('clone+setProto', ()=>Object.setPrototypeOf({...tmpl},P));
const tn:any=Object.create(null); for(const n of names) tn[n]=0;
// In a literal, `__proto__:` sets the prototype and adds no property.
t('clone nullproto {__proto__:null,...}', ()=>({__proto__:null,...tn}));
class H{}; const hp=H.prototype; 
const inst=fill(new H(),names);
t('clone {__proto__:hp,...inst}', ()=>({__proto__:hp,...inst}));
function fill4(o:any, ns:string[]){ for(let i=0;i<4;i++) o[ns[i]]=i; return o; }
t('Object.create+4', ()=>fill4(Object.create(P),names));
t('{}+8', ()=>fill({},names));
t('Object.assign(create,tmpl)', ()=>Object.assign(Object.create(P),tmpl));
