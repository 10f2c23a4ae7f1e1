import { describe, expect, it } from 'vitest';
import { safeHtml } from './safe-html';

describe('safeHtml', () => {
  it.each([
    ['Ticket paid in', 'Ticket paid in'],
    ['Tom & Jerry &lt;3', 'Tom & Jerry &lt;3'],
    ['1 < 2 > 0', '1 &lt; 2 &gt; 0'],
    ['<b>Won</b><br>100&nbsp;<small>EUR</small>', '<b>Won</b><br>100\u00a0<small>EUR</small>'],
    ['<ul><li>One</li><li>Two</li></ul>', '<ul><li>One</li><li>Two</li></ul>'],
    ['<b>never closed', '<b>never closed</b>'],
    [
      '<div class="alert-mark alert-success loading-screen"></div>Done',
      '<div class="alert-mark alert-success"></div>Done',
    ],
    [
      '<a href="https://site.example/?a=1&amp;b=2">Rules</a>',
      '<a href="https://site.example/?a=1&amp;b=2">Rules</a>',
    ],
  ])('shows %j', (text, shown) => expect(safeHtml(text)).toBe(shown));

  it.each([
    ['<script>alert(1)</script>Hi', 'Hi'],
    ['<img src=x onerror=alert(1)>Hi', 'Hi'],
    ['<b onclick="alert(1)" style="position:fixed" id="x">Hi</b>', '<b>Hi</b>'],
    ['<iframe src="https://site.example"></iframe>Hi', 'Hi'],
    ['<iframe srcdoc="<script>alert(1)</script>">inner</iframe>Hi', 'Hi'],
    ['<svg><a href="javascript:alert(1)"><text>x</text></a></svg>Hi', 'Hi'],
    ['<svg/onload=alert(1)>Hi', ''],
    ['<a href="javascript:alert(1)">Hi</a>', '<a>Hi</a>'],
    ['<a href=" java&#10;script:alert(1)">Hi</a>', '<a>Hi</a>'],
    ['<a href="data:text/html,<script>alert(1)</script>">Hi</a>', '<a>Hi</a>'],
    ['<a href=\'/x"onmouseover="alert(1)\'>Hi</a>', '<a href="/x&quot;onmouseover=&quot;alert(1)">Hi</a>'],
    ['<form action="https://site.example"><input name="pin"><button>Hi</button></form>', 'Hi'],
    ['<object data="x.swf"><embed src="x.swf"></object>Hi', 'Hi'],
    ['<style>*{display:none}</style><link rel="stylesheet" href="//site.example">Hi', 'Hi'],
    ['<meta http-equiv="refresh" content="0;url=//site.example"><base href="//site.example">Hi', 'Hi'],
    ['<custom-element onfocus="alert(1)" autofocus>Hi</custom-element>', 'Hi'],
    ['Hi<!-- <script>alert(1)</script> -->', 'Hi'],
    // Markup that only becomes dangerous when it is serialized and parsed again.
    ['<noscript><p title="</noscript><img src=x onerror=alert(1)>">Hi</p></noscript>', '<p>Hi</p>'],
    [
      '<math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=1 onerror=alert(1)&gt;">',
      '',
    ],
    ['<template><script>alert(1)</script></template>Hi', 'Hi'],
    ['<p>&lt;script&gt;alert(1)&lt;/script&gt;</p>', '<p>&lt;script&gt;alert(1)&lt;/script&gt;</p>'],
  ])('removes active content from %j', (text, shown) => expect(safeHtml(text)).toBe(shown));
});
