/*
 * Tries four palette qualities on four art pages at two resolutions and prints how many kilobytes
 * each page takes as lossless WebP.
 */
import sharp from 'sharp';
import { allPages } from './pages';
import { svg } from './svg';
const ps=allPages().filter(p=>['kit','kit-more','things','main'].includes(p.name));
for (const p of ps) for (const res of [2,1.5]) {
  const out:string[]=[]; 
  for (const quality of [98,95,92,88]) {
   let x=0;const parts:any[]=[]; const W=1200; let y=0,row=0;
   // Places pictures in rows with gaps of 2 pixels. At x = 1150 a width of 60 would pass 1200, so
   // a new row starts below the tallest picture.
   for (const [n,d] of Object.entries(p.drawings())) { const b= await sharp(Buffer.from(svg(d.width,d.height,d.body,res))).png({palette:true,quality,dither:0}).toBuffer(); const m=await sharp(b).metadata(); if(x+m.width!>W){x=0;y+=row;row=0} parts.push({input:b,left:x,top:y}); x+=m.width!+2; row=Math.max(row,m.height!+2);}
   const img=await sharp({create:{width:W+400,height:y+row,channels:4,background:'#0000'}}).composite(parts).png().toBuffer();
   out.push(`${quality}: ll ${((await sharp(img).webp({lossless:true,effort:4}).toBuffer()).length/1024).toFixed(0)}`);
   if(res==2) await sharp(img).flatten({background:'#7fb3c8'}).png().toFile(`/tmp/art/${p.name}_${quality}.png`);
  }
  console.log(p.name,res,out.join(' | '));
}
