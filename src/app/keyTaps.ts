/** The control kit draws buttons and switches that listen to taps alone. Enter and the space bar tap them, too. */
addEventListener('keydown', (event) => {
  const control = event.target as HTMLElement
  if (event.key !== 'Enter' && event.key !== ' ') return
  if (
    !control.matches(':is([role=button], [role=checkbox], [role=radio], [role=switch], [role=tab]):not(button, input)')
  )
    return
  event.preventDefault()
  control.click()
})
