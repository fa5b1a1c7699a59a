/*
 * Times ways to build a `List` of 3 or 100 elements: with the prototype set before or after
 * filling, through the constructor, and through `add`. The figures are nanoseconds for a whole
 * list, not for an element.
 */
import { List } from '#framework/runtime/List';
let sink:any; const N=1e5;
/**
 * Fewer calls than a test of single objects needs, as each builds a list: 50 ms for 1e5 calls
 * print as 500.0.
 */
function t(name:string, f:()=>unknown){ for(let i=0;i<3e4;i++) sink=f(); const s=performance.now(); for(let i=0;i<N;i++) sink=f(); console.log(name.padEnd(44), ((performance.now()-s)*1e6/N).toFixed(1),'ns'); }
const P=List.prototype; const o={a:1};
t('100 into proto list', ()=>{const l:any[]=Object.setPrototypeOf([],P); for(let i=0;i<100;i++) l[l.length]=o; return l;});
// `setPrototypeOf` returns the same array, so the elements aren't copied.
t('100 into plain then proto', ()=>{const l:any[]=[]; for(let i=0;i<100;i++) l[l.length]=o; return Object.setPrototypeOf(l,P);});
t('100 push plain then proto', ()=>{const l:any[]=[]; for(let i=0;i<100;i++) l.push(o); return Object.setPrototypeOf(l,P);});
t('100 into new List', ()=>{const l:any[]=new List() as any; for(let i=0;i<100;i++) l[l.length]=o; return l;});
t('100 into new List add', ()=>{const l=new List<any>(); for(let i=0;i<100;i++) l.add(o); return l;});
t('3 into proto list', ()=>{const l:any[]=Object.setPrototypeOf([],P); for(let i=0;i<3;i++) l[l.length]=i; return l;});
t('3 into plain then proto', ()=>{const l:any[]=[]; for(let i=0;i<3;i++) l[l.length]=i; return Object.setPrototypeOf(l,P);});
t('3 into new List', ()=>{const l:any[]=new List() as any; for(let i=0;i<3;i++) l[l.length]=i; return l;});
t('3 into new List add', ()=>{const l=new List<any>(); for(let i=0;i<3;i++) l.add(i); return l;});
// Repeats the first measurement at the end, which shows how far the order of the tests changes a
// result.
t('100 into proto list', ()=>{const l:any[]=Object.setPrototypeOf([],P); for(let i=0;i<100;i++) l[l.length]=o; return l;});
