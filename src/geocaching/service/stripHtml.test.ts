import { expect, test } from "vitest";
import { stripHtml } from "./stripHtml";

test.each([
  [
    "<p>Park at the &quot;gate&quot;.</p><p>Then&nbsp;up &amp; left</p>",
    'Park at the "gate".\n\nThen up & left',
  ],
  ["one<br>two<br />\nthree<br/><br/><br/>four", "one\ntwo\nthree\n\nfour"],
  [
    "Bring<ul>\n<li class='a'>a <b>pen</b></li>\n<li>a torch</li>\n</ul>now",
    "Bring\n\n• a pen\n• a torch\n\nnow",
  ],
  // List items without text have no bullet.
  ["<ul><li>a pen</li><li><img src='x'></li><li></li></ul><p>now</p>", "• a pen\n\nnow"],
  ["<style>p { color: red }</style><SCRIPT>alert('<b>no</b>')</SCRIPT>Hello", "Hello"],
  // Escaped tags are text: entities are decoded once, after the tags are removed.
  ["&lt;script&gt; &amp;lt;3 &#8211; &#x1F600; &eacute;&#039;s", "<script> &lt;3 – 😀 é's"],
  ["5 < 6 and <i>7 > 6", "5 < 6 and 7 > 6"],
  ["<table><tr><td>N 47°</td><td>E 8°</td></tr><tr><td>x</td></tr></table>", "N 47° E 8°\nx"],
])("%s", (html, text) => expect(stripHtml(html)).toBe(text));
